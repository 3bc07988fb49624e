// A built-in palette as a theme document: what an editor starts from, and what fills the gaps of a document.
import { withAccent } from './accent';
import { isHex, mix, toHex } from './colour';
import { shadowInk } from './palette-tokens';
import type { Mode } from './palette-types';
import { paletteById } from './palettes';
import { resolve } from './resolve-palette';
import { STATUS } from './status';
import { ansiFor } from './terminal-colours';
import type { ThemeDocument } from './theme-document';
import { SOLID_GROUND } from './theme-ground';

/**
 * `ThemeDocument` types its format field as the literal 1, so another number here does not compile
 * until that interface changes too.
 */
export const THEME_FORMAT = 1;

/** The strength of a flyout's border and shadow that is as designed. */
export const FLYOUT_DESIGNED = 50;

export const DEFAULT_SHAPE = {
  radius: 8,
  density: 'comfortable',
  font_body: 'Geist',
  font_mono: 'Geist Mono',
  glass: { blur: 40, opacity: 50, saturation: 175 },
} as const;

/**
 * `glass` is copied on its own because a spread copies one level only: otherwise all new documents
 * would share one `glass` object, and changing the blur of one would change the others and the
 * default.
 */
export const defaultShape = () => ({ ...DEFAULT_SHAPE, glass: { ...DEFAULT_SHAPE.glass } });

/**
 * Both halves come from the same palette and accent, while the shape is the default whatever the
 * palette. Font sizes, flyout and `smart` are left out, which the document type allows.
 */
export function docFromPalette(id: string, accent = ''): ThemeDocument {
  const palette = paletteById(id);
  // For a palette that is not solid this is falsy, and spreading it below adds nothing, so the
  // document has no `background` key at all.
  const ground = palette.solid && { background: { light: SOLID_GROUND, dark: SOLID_GROUND, same_in_dark: false } };
  return {
    orvane_theme: THEME_FORMAT,
    name: palette.name,
    from: palette.id,
    dark: halfFromPalette(id, 'dark', accent),
    light: halfFromPalette(id, 'light', accent),
    ...defaultShape(),
    ...ground,
  };
}

/** Written in the order of `COLOUR_KEYS`. */
export function halfFromPalette(id: string, mode: Mode, accent = '') {
  // The unresolved half is kept because the glows are copied from it as written, so an accent does
  // not touch them. The other palette colours are read from the resolved palette and turned into
  // text by `toHex`.
  const half = paletteById(id)[mode];
  const own = resolve(half, mode);
  // An accent that is not a hex colour is ignored and the palette keeps its own.
  const palette = isHex(accent) ? withAccent(own, accent) : own;
  const { danger, success, warning, review, rings } = STATUS[mode];
  // The order of the tints is fixed: `surfaces` takes them apart in the same order.
  const [pane, sheet, popover, menu] = palette.tints;

  const field = toHex(palette.field);
  const text = toHex(palette.text);
  const muted = toHex(palette.muted);
  const faint = toHex(palette.faint);
  // Also used for types, tags and the terminal's cursor, so these follow a chosen accent.
  // Keywords, strings and numbers take state colours instead, which no accent changes.
  const accentColour = toHex(palette.accent);
  const accentInk = toHex(palette.accentInk);
  return {
    field,
    glowA: half.glowA,
    glowB: half.glowB,
    glowC: half.glowC ?? half.glowA,
    pane: toHex(pane),
    sheet: toHex(sheet),
    popover: toHex(popover),
    menu: toHex(menu),
    text,
    muted,
    faint,
    accent: accentColour,
    accentText: toHex(palette.accentText),
    accentInk,
    accent2: toHex(palette.accent2),
    line: toHex(palette.ink),
    shadow: toHex(shadowInk(palette)),
    danger,
    success,
    warning,
    review,
    ...rings,
    synComment: faint,
    synKeyword: review,
    synAttribute: review,
    synString: success,
    synNumber: warning,
    synType: accentColour,
    synTag: accentColour,
    synFunction: accentInk,
    synVariable: text,
    synOperator: muted,
    termBg: field,
    termFg: text,
    termCursor: accentColour,
    termSelection: toHex(mix(palette.field, palette.accent, mode === 'dark' ? 0.35 : 0.25)),
    ...ansiFor(mode, palette.field),
    diffAdd: success,
    diffAddSign: success,
    diffDel: danger,
    diffDelSign: danger,
  };
}
