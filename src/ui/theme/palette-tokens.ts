// A palette's colours under the names of the style tokens, in the form of style sheets.
// Screens take those that `COLOR_TOKENS` names; the rest is for web pages.
import { BLACK, css, mix, toHex } from './colour';
import type { ResolvedPalette } from './palette-types';
import { GLOW_ALPHA, SCRIM_ALPHA } from './resolve-palette';

/**
 * Glows, tints and solids are taken apart by position, so their order must stay that of `Four`.
 * Tints are written without alpha, solids with one just below 1. Fractions from `resolve` are
 * rounded here, as the texts are made.
 */
export function paletteTokens(resolved: ResolvedPalette) {
  const [glow1, glow2, glow3, glow4] = resolved.glows;
  const [alpha1, alpha2, alpha3, alpha4] = GLOW_ALPHA[resolved.mode];
  const [paneTint, sheetTint, popoverTint, paletteTint] = resolved.tints;
  const [pane, sheet, popover, palette] = resolved.solids;
  return {
    'field-base': toHex(resolved.field),
    'field-glow-1': css(glow1, alpha1),
    'field-glow-2': css(glow2, alpha2),
    'field-glow-3': css(glow3, alpha3),
    'field-glow-4': css(glow4, alpha4),
    scrim: css(resolved.scrim, SCRIM_ALPHA[resolved.mode]),
    ink: css(resolved.ink),
    'shadow-ink': css(shadowInk(resolved)),
    'color-text': toHex(resolved.text),
    'color-muted': toHex(resolved.muted),
    'color-faint': toHex(resolved.faint),
    'accent-2': toHex(resolved.accent2),
    'focus-gap': toHex(resolved.focusGap),
    'tooltip-bg': toHex(resolved.tooltipBg),
    'tooltip-text': toHex(resolved.tooltipText),
    chevron: chevron(toHex(resolved.muted)),
    ...accentTokens(resolved),
    'pane-tint': css(paneTint),
    'pane-solid': css(pane, 0.97),
    'sheet-tint': css(sheetTint),
    'sheet-solid': css(sheet, 0.98),
    'popover-tint': css(popoverTint),
    'popover-solid': css(popover, 0.99),
    'palette-tint': css(paletteTint),
    'palette-solid': css(palette, 0.99),
  };
}

/**
 * Kept apart so that `builtInTokens` can lay just these over the hand-drawn table when somebody
 * picks an accent. Focus shares the accent's text colour.
 */
export const accentTokens = (resolved: ResolvedPalette) => ({
  'color-accent': toHex(resolved.accent),
  'color-accent-text': toHex(resolved.accentText),
  'color-accent-ink': toHex(resolved.accentInk),
  'color-focus': toHex(resolved.accentInk),
});

/**
 * Light shadows are the ink moved a quarter of the way to the field: in "paper", #1b1a18 becomes
 * rgb(80 79 76).
 */
export const shadowInk = ({ mode, ink, field }: ResolvedPalette) => (mode === 'dark' ? BLACK : mix(ink, field, 0.25));

/**
 * The "#" of the colour has to be escaped, as it would otherwise start the fragment of the data
 * URL and cut the picture off. Single quotes inside keep the outer double quotes intact.
 */
const chevron = (colour: string) =>
  `url("data:image/svg+xml,%3Csvg xmlns='http://www.w3.org/2000/svg' viewBox='0 0 24 24' fill='none' ` +
  `stroke='${encodeURIComponent(colour)}' stroke-width='2' stroke-linecap='round' stroke-linejoin='round'%3E` +
  `%3Cpath d='m6 9 6 6 6-6'/%3E%3C/svg%3E")`;
