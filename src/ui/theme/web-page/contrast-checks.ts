// Does everything that people read stay readable wherever it can land? The tests ask this of every palette.
import type { Rgb } from '../colour';
import { CONTRAST_MARK, CONTRAST_TEXT, contrast, hex, over } from '../colour';
import type { ResolvedPalette } from '../palette-types';
import { STATUS } from '../status';
import { FINE_STEP, SOFT, surfaces } from '../surfaces';

/**
 * One measured pair of colours. Nothing is judged here: `ratio` is what was measured and `need`
 * the least it may be, so whoever reads the list compares the two.
 */
export interface ContrastCheck {
  name: string;
  ratio: number;
  need: number;
}

/**
 * Works out the surfaces once for the palette, then measures each pair against them. `step` is
 * only handed on to `surfaces`.
 */
export function contrastChecks(palette: ResolvedPalette, step = FINE_STEP): ContrastCheck[] {
  const on = surfaces(palette, step);
  const { text, muted, faint, accent, accentText, accentInk } = palette;
  const { danger, success, warning, review, rings } = STATUS[palette.mode];
  // The soft accent lets what lies behind show through, so its colour differs on pane, sheet and
  // command palette. It has to be mixed anew for each of them.
  const soft = (behind: Rgb) => over(accent, SOFT[palette.mode], behind);
  // Status colours are strings and pass through `hex` first, while the palette's colours are
  // already `Rgb`. The tint is mixed over the sheet only.
  const tint = (colour: string, alpha: number) => over(hex(colour), alpha, on.sheet);

  // Takes the threshold first, so that `reads` and `shows` below differ in nothing but `need`.
  const check = (need: number) => (name: string, colour: Rgb, behind: Rgb) => ({
    name,
    ratio: contrast(colour, behind),
    need,
  });
  const reads = check(CONTRAST_TEXT);
  // For what is seen but not read as words, such as icons, rings and bars.
  const shows = check(CONTRAST_MARK);

  // The warning and review texts are measured on tints of the ring colours, not of their own. The
  // last entries grow with `rings`, and their names carry the ring's colour value rather than its
  // key.
  return [
    reads('text on sheet', text, on.sheet),
    reads('muted on sheet', muted, on.sheet),
    reads('text on a hovered nav link', text, on.navHover),
    reads('muted on hovered row', muted, on.hover),
    reads('text on pane', text, on.pane),
    reads('muted on pane', muted, on.pane),
    reads('accent ink on accent-soft (pane)', accentInk, soft(on.pane)),
    reads('accent ink on accent-soft (sheet)', accentInk, soft(on.sheet)),
    reads('accent ink on sheet', accentInk, on.sheet),
    reads('muted placeholder on an input', muted, on.input),
    reads('accent text on accent', accentText, accent),
    reads('text on current tab', text, on.strong),
    reads('danger on sheet', hex(danger), on.sheet),
    reads('success on its tint', hex(success), tint(success, 0.13)),
    reads('warning on its tint', hex(warning), tint(rings.inProgress, 0.14)),
    reads('review on its tint', hex(review), tint(rings.inReview, 0.14)),
    reads('tooltip', palette.tooltipText, palette.tooltipBg),
    reads('text on a popover over a primary button', text, on.popover),
    reads('muted on a popover over a primary button', muted, on.popover),
    reads('muted on a popover over the sheet', muted, on.popoverOverSheet),
    reads('text in the command palette', text, on.palette),
    reads('muted in the command palette', muted, on.palette),
    reads("accent ink on the palette's active row", accentInk, soft(on.palette)),
    reads('text on a flyout over the sheet', text, on.flyoutOverSheet),
    reads('muted on a flyout over the sheet', muted, on.flyoutOverSheet),
    reads('text on a flyout over a primary button', text, on.flyout),
    reads('muted on a flyout over a primary button', muted, on.flyout),
    reads("accent ink on a flyout's picked row", accentInk, soft(on.flyoutOverSheet)),
    shows('faint icons on a flyout', faint, on.flyoutOverSheet),
    reads("text on the palette's active row", text, soft(on.palette)),
    shows('faint icons on sheet', faint, on.sheet),
    shows('accent as a mark on sheet (buttons, bars, the picked card)', accent, on.sheet),
    shows('accent as a mark on pane', accent, on.pane),
    shows('focus ring on its gap', accentInk, palette.focusGap),
    shows('focus ring on sheet', accentInk, on.sheet),
    ...Object.values(rings).map((ring) => shows(`state ring ${ring}`, hex(ring), on.sheet)),
  ];
}
