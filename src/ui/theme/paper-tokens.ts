// The second, smaller set of colours: short names for screens that look like sheets of paper.
import type { ColourTokens } from './color-tokens';
import { css, mix } from './colour';
import { channelsOf, nativeColor, opaque, tinted } from './native-color';
import type { Mode } from './palette-types';

export type PaperTokens = ReturnType<typeof paperTokens>;

/** The colours in the forms that the phone can draw. */
export const paperFor = (c: ColourTokens, mode: Mode) =>
  Object.fromEntries(
    Object.entries(paperTokens(c, mode)).map(([name, colour]) => [name, nativeColor(colour)]),
  ) as PaperTokens;

export function paperTokens(c: ColourTokens, mode: Mode) {
  const sheet = opaque(c['sheet-solid']);
  const ground = c['field-base'];
  const text = c['color-text'];
  const light = mode === 'light';
  return {
    ground,
    sheet,
    fg: text,
    muted: c['color-muted'],
    faint: c['color-faint'],
    hair: c['color-hairline'],
    border: c['color-border'],
    fill: c['color-fill'],
    fillStrong: tinted(text, 0.08),
    field_in: light ? sheet : blend(sheet, ground, 0.45),
    raised: opaque(c['popover-solid']),
    onInk: sheet,
    side2: blend(sheet, text, 0.02),
    codeBg: blend(sheet, ground, 0.4),
    accent: c['color-accent'],
    /** Text on the accent. The accent as text is "color-accent-ink". */
    accentInk: c['color-accent-text'],
    accentSoft: c['color-accent-soft'],
    warn: c['color-warning'],
    ok: c['color-success'],
    danger: c['color-danger'],
    review: c['state-in-review'],
    inprog: c['state-in-progress'],
    todo: c['state-todo'],
    sh1: light ? tinted(text, 0.09) : 'rgba(0, 0, 0, 0.45)',
  };
}

/** The colour, moved by this part towards another one. */
function blend(colour: string, toward: string, part: number) {
  const from = channelsOf(colour);
  const to = channelsOf(toward);
  return from && to ? css(mix(from, to, part)) : colour;
}
