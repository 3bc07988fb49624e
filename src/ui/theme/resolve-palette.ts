/*
 * Works a palette's few picked colours out into the full set that screens need. `resolve` reads
 * the hex texts and derives the rest by mixing the field towards the text, white or black. Results
 * stay fractional until the tokens are written. The alphas are kept in tables beside it, by mode,
 * because the resolved colours carry none.
 */
import type { Rgb } from './colour';
import { BLACK, hex, mix, WHITE } from './colour';
import type { Four, Mode, PaletteHalf, ResolvedPalette } from './palette-types';

/** How strongly each light shines on the ground. */
export const GLOW_ALPHA: Record<Mode, Four<number>> = {
  dark: [0.44, 0.46, 0.38, 0.38],
  light: [0.4, 0.32, 0.3, 0.24],
};

/** How much of each surface's tint lies over what is behind it, where surfaces are glass. */
export const GLASS_ALPHA: Record<Mode, Four<number>> = {
  dark: [0.4, 0.52, 0.84, 0.76],
  light: [0.36, 0.62, 0.8, 0.82],
};

/**
 * A flyout is not one of the four surfaces, so it has its own opacity.
 */
export const FLYOUT_ALPHA: Record<Mode, number> = { dark: 0.86, light: 0.84 };

export const SCRIM_ALPHA: Record<Mode, number> = { dark: 0.42, light: 0.22 };

/**
 * A missing third light repeats the first; the fourth is the second light in dark mode and the
 * first in light mode. A malformed hex text throws.
 */
export function resolve(half: PaletteHalf, mode: Mode): ResolvedPalette {
  const dark = mode === 'dark';
  const field = hex(half.field);
  const text = hex(half.text);
  // Dark mode ignores the half's own ink. `resolvedOf` relies on putting a theme's line colour
  // back afterwards.
  const ink = dark ? WHITE : hex(half.ink ?? half.text);
  const glowA = hex(half.glowA);
  const glowB = hex(half.glowB);
  const given = half.tints;
  // For the dark "paper" pane, 3 per cent of the way from 20 to 236 is 26.48, written as 26.
  const towardText = (part: number) => mix(field, text, part);
  const towardWhite = (part: number) => mix(field, WHITE, part);
  return {
    mode,
    field,
    glows: [glowA, glowB, half.glowC === undefined ? glowA : hex(half.glowC), dark ? glowB : glowA],
    tints: given
      ? each([0, 1, 2, 3], (surface) => hex(given[surface] ?? half.field))
      : dark
        ? each([0.028, 0.014, 0.056, 0.037], towardText)
        : [WHITE, WHITE, WHITE, WHITE],
    solids: dark ? each([0.03, 0.016, 0.065, 0.045], towardText) : each([0.6, 0.9, 1, 1], towardWhite),
    scrim: dark ? mix(field, BLACK, 0.7) : ink,
    ink,
    text,
    muted: hex(half.muted),
    faint: hex(half.faint),
    accent: hex(half.accent),
    accentText: hex(half.accentText),
    accentInk: hex(half.accentInk),
    accent2: hex(half.accent2),
    focusGap: dark ? field : towardWhite(0.65),
    tooltipBg: dark ? mix(text, WHITE, 0.3) : text,
    tooltipText: dark ? field : towardWhite(0.7),
  };
}

/** A flyout without a tint of its own has the pane's colour. */
export const flyoutTint = (palette: ResolvedPalette, tint?: Rgb) => tint ?? palette.solids[0];

/**
 * Spelled out because `map` would return a plain array and lose the length that `Four` promises.
 */
const each = <From, To>([a, b, c, d]: Four<From>, make: (value: From) => To): Four<To> => [
  make(a),
  make(b),
  make(c),
  make(d),
];
