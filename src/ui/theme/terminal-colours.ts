import type { Rgb } from './colour';
import { BLACK, CONTRAST_MARK, hex, toHex, untilContrast, WHITE } from './colour';
import type { Mode } from './palette-types';

const ANSI = {
  dark: {
    ansiBlack: '#3f4451',
    ansiRed: '#e8737c',
    ansiGreen: '#9ccc7c',
    ansiYellow: '#e5c07b',
    ansiBlue: '#68b3f0',
    ansiMagenta: '#c97ee0',
    ansiCyan: '#5cbcc8',
    ansiWhite: '#d7dae0',
    ansiBrightBlack: '#6b7280',
    ansiBrightRed: '#f28b94',
    ansiBrightGreen: '#b5e08f',
    ansiBrightYellow: '#f0d197',
    ansiBrightBlue: '#8cc8f7',
    ansiBrightMagenta: '#da9df0',
    ansiBrightCyan: '#7fd3dd',
    ansiBrightWhite: '#ffffff',
  },
  light: {
    ansiBlack: '#2b2f36',
    ansiRed: '#b4262d',
    ansiGreen: '#2f7d32',
    ansiYellow: '#8a6100',
    ansiBlue: '#1f5fbf',
    ansiMagenta: '#9b2fae',
    ansiCyan: '#0f7a85',
    ansiWhite: '#7b818a',
    ansiBrightBlack: '#5c6370',
    ansiBrightRed: '#cc3a42',
    ansiBrightGreen: '#3a8a3e',
    ansiBrightYellow: '#9a6d00',
    ansiBrightBlue: '#2f6fd0',
    ansiBrightMagenta: '#a94bbd',
    ansiBrightCyan: '#12808c',
    ansiBrightWhite: '#a0a7b0',
  },
};

export type AnsiKey = keyof typeof ANSI.dark;

export const ANSI_KEYS = Object.keys(ANSI.dark) as AnsiKey[];

const GREYS = /Black$|White$/;

/** The 16 colours of a terminal. All but the greys stand out from its background. */
export function ansiFor(mode: Mode, field: Rgb) {
  const colours = { ...ANSI[mode] };
  for (const key of ANSI_KEYS.filter((name) => !GREYS.test(name))) {
    const target = mode === 'dark' ? WHITE : BLACK;
    colours[key] = toHex(untilContrast(hex(colours[key]), target, [field], CONTRAST_MARK + 0.5));
  }
  return colours;
}
