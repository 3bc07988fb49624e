import {
  BLACK,
  CONTRAST_MARK,
  CONTRAST_TEXT,
  contrast,
  hex,
  mix,
  movedUntil,
  over,
  untilContrast,
  WHITE,
} from './colour';
import type { ResolvedPalette } from './palette-types';
import { COARSE_STEP, SOFT, surfaces } from './surfaces';

/** The ground is sampled coarsely. This makes up for what may lie between two samples. */
const MARGIN = 0.25;

/** The palette with an accent of the person's own, made lighter or darker only as far as it must be to read well. */
export function withAccent(palette: ResolvedPalette, picked: string): ResolvedPalette {
  const dark = palette.mode === 'dark';
  const target = dark ? WHITE : BLACK;
  const text = CONTRAST_TEXT + MARGIN;
  const mark = CONTRAST_MARK + MARGIN;
  const on = surfaces(palette, COARSE_STEP);

  const accentText = dark ? mix(palette.field, BLACK, 0.5) : WHITE;
  const accent = movedUntil(
    hex(picked),
    target,
    (colour) =>
      contrast(colour, accentText) >= text && contrast(colour, on.sheet) >= mark && contrast(colour, on.pane) >= mark,
  );
  const soft = SOFT[palette.mode];
  const behindInk = [on.sheet, on.pane, over(accent, soft, on.pane), over(accent, soft, on.palette)];
  return { ...palette, accent, accentText, accentInk: untilContrast(hex(picked), target, behindInk, text) };
}
