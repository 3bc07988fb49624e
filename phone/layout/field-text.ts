// The text in a text field, or its placeholder.
import type { Display } from '../display';
import type { Fonts } from '../text/fonts';
import type { ParagraphRules, Piece } from '../text/paragraph';
import type { Props } from '../tree/shadow-node';
import { paragraphRules, textStyle } from './text-pieces';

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

export function fieldPieces(props: Props, typed: string | undefined, display: Display, fonts: Fonts): Piece[] {
  const text = props.secureTextEntry && typed ? '•'.repeat(typed.length) : typed;
  const style = textStyle({ ...props, backgroundColor: undefined }, display, fonts);
  if (text) return [{ text, style }];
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
