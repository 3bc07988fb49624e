// A custom theme in the code editor and the terminal of a web page.
import { toHex } from '@/ui/theme/colour';
import type { Mode } from '@/ui/theme/palette-types';
import { resolvedOf } from '@/ui/theme/resolve-theme';
import type { ThemeHalf } from '@/ui/theme/theme-document';

/**
 * Alpha is added by appending digits to the string, so the colours of the half that get one must
 * be plain `#rrggbb`. An accent of `#4f7cff` gives the selection `#4f7cff40` in dark, which is 64
 * of 255 or about 25%, and `#4f7cff2e` in light, about 18%.
 */
export function monacoColours(half: ThemeHalf, mode: Mode) {
  /** Ends in the alpha as two hexadecimal digits. */
  const byMode = (colour: string, dark: string, light: string) => colour + (mode === 'dark' ? dark : light);
  // The widget's surface is no field of the half. It is taken from the resolved palette and turned
  // back into a string before its alpha is appended.
  return {
    text: half.text,
    muted: half.muted,
    faint: half.faint,
    accent: half.accent,
    danger: half.danger,
    comment: half.synComment,
    keyword: half.synKeyword,
    string: half.synString,
    number: half.synNumber,
    type: half.synType,
    func: half.synFunction,
    variable: half.synVariable,
    operator: half.synOperator,
    tag: half.synTag,
    attribute: half.synAttribute,
    selection: byMode(half.accent, '40', '2e'),
    line: `${half.line}0a`,
    find: byMode(half.warning, '55', '40'),
    widget: `${toHex(resolvedOf(half, mode).solids[1])}f5`,
    border: `${half.line}21`,
    insertedText: byMode(half.diffAdd, '33', '29'),
    removedText: byMode(half.diffDel, '33', '29'),
    insertedLine: byMode(half.diffAdd, '1a', '14'),
    removedLine: byMode(half.diffDel, '1a', '14'),
  };
}

/**
 * Needs no mode, because a half already belongs to one. `cursorAccent` colours the character under
 * a block cursor, so it repeats the background to keep that character legible.
 */
export const xtermTheme = (half: ThemeHalf) => ({
  background: half.termBg,
  foreground: half.termFg,
  cursor: half.termCursor,
  cursorAccent: half.termBg,
  selectionBackground: half.termSelection,
  black: half.ansiBlack,
  red: half.ansiRed,
  green: half.ansiGreen,
  yellow: half.ansiYellow,
  blue: half.ansiBlue,
  magenta: half.ansiMagenta,
  cyan: half.ansiCyan,
  white: half.ansiWhite,
  brightBlack: half.ansiBrightBlack,
  brightRed: half.ansiBrightRed,
  brightGreen: half.ansiBrightGreen,
  brightYellow: half.ansiBrightYellow,
  brightBlue: half.ansiBrightBlue,
  brightMagenta: half.ansiBrightMagenta,
  brightCyan: half.ansiBrightCyan,
  brightWhite: half.ansiBrightWhite,
});
