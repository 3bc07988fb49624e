/*
 * Keeps a table of terminal colours for each mode and fits it to a given background, leaving the
 * four greys as the table has them.
 */
import { byMode } from './by-mode';
import type { Rgb } from './colour';
import { BLACK, CONTRAST_MARK, hex, toHex, untilContrast, WHITE } from './colour';
import type { Mode } from './palette-types';

const ANSI = byMode({
  ansiBlack: ['#3f4451', '#2b2f36'],
  ansiRed: ['#e8737c', '#b4262d'],
  ansiGreen: ['#9ccc7c', '#2f7d32'],
  ansiYellow: ['#e5c07b', '#8a6100'],
  ansiBlue: ['#68b3f0', '#1f5fbf'],
  ansiMagenta: ['#c97ee0', '#9b2fae'],
  ansiCyan: ['#5cbcc8', '#0f7a85'],
  ansiWhite: ['#d7dae0', '#7b818a'],
  ansiBrightBlack: ['#6b7280', '#5c6370'],
  ansiBrightRed: ['#f28b94', '#cc3a42'],
  ansiBrightGreen: ['#b5e08f', '#3a8a3e'],
  ansiBrightYellow: ['#f0d197', '#9a6d00'],
  ansiBrightBlue: ['#8cc8f7', '#2f6fd0'],
  ansiBrightMagenta: ['#da9df0', '#a94bbd'],
  ansiBrightCyan: ['#7fd3dd', '#12808c'],
  ansiBrightWhite: ['#ffffff', '#a0a7b0'],
});

export type AnsiKey = keyof typeof ANSI.dark;

export const ANSI_KEYS = Object.keys(ANSI.dark) as AnsiKey[];

const GREYS = /Black$|White$/;

/** The 16 colours of a terminal. All but the greys stand out from its background. */
export function ansiFor(mode: Mode, field: Rgb) {
  // The loop below writes into this object. Without the copy it would change the shared table, and
  // the next call would start from colours already fitted to another background.
  const colours = { ...ANSI[mode] };
  for (const key of ANSI_KEYS.filter((name) => !GREYS.test(name))) {
    const target = mode === 'dark' ? WHITE : BLACK;
    // Dark mode moves a colour towards white and light mode towards black, asking for 0.5 more
    // contrast than the usual mark.
    colours[key] = toHex(untilContrast(hex(colours[key]), target, [field], CONTRAST_MARK + 0.5));
  }
  return colours;
}
