import type { Mode } from '@/ui/theme/palette-types';
import { paletteFor } from '@/ui/theme/screen-colours';

/** An empty accent means the palette's own. */
export const ACCENT_NAMES: ReadonlyMap<string, string> = new Map([
  ['', "The palette's own"],
  ['#4f7cff', 'Blue'],
  ['#8b5cf6', 'Violet'],
  ['#e0457b', 'Rose'],
  ['#f0603c', 'Coral'],
  ['#e0a526', 'Amber'],
  ['#2fa36b', 'Green'],
  ['#14a8c4', 'Cyan'],
]);

export const ACCENT_PRESETS = [...ACCENT_NAMES.keys()];

export const isPreset = (accent: string) => ACCENT_NAMES.has(accent.toLowerCase());

const dots = new Map<string, string>();

/** The accent as the palette makes it readable. The result is remembered, as finding it takes thousands of tries. */
export function accentDot(accent: string, palette: string, half: Mode): string {
  const key = `${accent} ${palette} ${half}`;
  const dot = dots.get(key) ?? paletteFor(palette, half, accent)['color-accent'];
  dots.set(key, dot);
  return dot;
}
