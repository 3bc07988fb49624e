// The text in a text field, or its placeholder.
import type { ParagraphRules, Piece } from '../text/paragraph';
import type { Props, ShadowNode } from '../tree/shadow-node';
import { textIn } from '../tree/shadow-node';
import type { TextContext } from './text-pieces';
import { paragraphRules, piecesOf, textStyle } from './text-pieces';

/** Android's own, where the app gives none. */
const PADDING = { Left: 4, Right: 4, Top: 10, Bottom: 11 };

export function withFieldPadding(props: Props): Props {
  const padded: Record<string, unknown> = { ...props };
  for (const [side, own] of Object.entries(PADDING)) {
    const axis = side === 'Left' || side === 'Right' ? 'Horizontal' : 'Vertical';
    const edge = side === 'Left' ? 'Start' : side === 'Right' ? 'End' : side;
    const names = ['padding', `padding${side}`, `padding${axis}`, `padding${edge}`];
    if (names.every((name) => props[name] === undefined)) padded[`padding${side}`] = own;
  }
  return padded;
}

/** The app may have styled parts of its text. What was typed since has the field's own style. */
export function fieldPieces(node: ShadowNode, typed: string, context: TextContext): Piece[] {
  const { props, children } = node;
  if (typed && children.length > 0 && textIn(node) === typed) return piecesOf(node, context);
  const style = textStyle({ ...props, backgroundColor: undefined }, context.display, context.fonts);
  if (typed) return [{ text: props.secureTextEntry ? '•'.repeat(typed.length) : typed, style }];
  const hint = String(props.placeholder ?? '');
  return [{ text: hint, style: { ...style, color: props.placeholderTextColor ?? 0xff888888 } }];
}

export const fieldRules = (props: Props): ParagraphRules => ({
  ...paragraphRules(props),
  maxLines: props.multiline === true ? Number(props.numberOfLines ?? 0) : 1,
  ellipsis: 'clip',
  even: false,
  shrinkToFit: false,
});
