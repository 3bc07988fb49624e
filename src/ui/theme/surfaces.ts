// The places where a colour can appear. The ground is lit by soft lights, and surfaces may be frosted glass over the
// ground, over a button or over a scrim. A colour that can be read on all of these can be read everywhere.
import type { Rgb } from './colour';
import { BLACK, luminance, over, saturate, WHITE } from './colour';
import type { Mode, ResolvedPalette } from './palette-types';
import { FLYOUT_ALPHA, flyoutTint, GLASS_ALPHA, GLOW_ALPHA, SCRIM_ALPHA } from './resolve-palette';

/** The sampling steps of the ground in pixels: exact, and quick enough for a phone. */
export const FINE_STEP = 12;
export const COARSE_STEP = 48;

/** The part of the accent in its soft fill. */
export const SOFT: Record<Mode, number> = { dark: 0.14, light: 0.1 };

/** Centres in per cent of the window, radii in pixels. */
const GLOWS = [
  { x: 6, y: -8, width: 960, height: 704 },
  { x: 100, y: 104, width: 1024, height: 736 },
  { x: 72, y: 22, width: 832, height: 544 },
  { x: 30, y: 92, width: 704, height: 544 },
] as const;
/** A light has faded to nothing at this part of its radii. */
const GLOW_REACH = 0.7;

const WINDOWS = [
  [390, 844],
  [768, 1024],
  [1280, 800],
  [1440, 900],
  [1920, 1080],
  [2560, 1440],
] as const;

// What glass does to the colours behind it, on the ground and on a surface.
const GROUND_SATURATION = 1.75;
const BACKDROP_SATURATION = 1.7;

const WHITE_WASH: Record<Mode, number> = { dark: 0.035, light: 0.2 };
const HOVER = 0.065;
const STRONG: Record<Mode, number> = { dark: 0.11, light: 0.95 };
const INPUT: Record<Mode, number> = { dark: 0.2, light: 0.7 };

const hardest = new Map<string, Rgb>();

/** The ground where text is hardest to read: at its lightest in dark mode, at its darkest in light mode. */
export function hardestField(palette: ResolvedPalette, step: number): Rgb {
  // The result is remembered. It takes thousands of points, and a row of accents to pick from asks for the same ground
  // each time.
  const key = [palette.mode, step, palette.field, ...palette.glows].join();
  const known = hardest.get(key);
  if (known) return known;
  const found = searchField(palette, step);
  hardest.set(key, found);
  return found;
}

function searchField(palette: ResolvedPalette, step: number): Rgb {
  const dark = palette.mode === 'dark';
  let best = palette.field;
  let bestLuminance = dark ? -1 : 2;
  for (const [width, height] of WINDOWS) {
    for (let y = 0; y <= height; y += step) {
      for (let x = 0; x <= width; x += step) {
        const colour = saturate(litField(palette, x, y, width, height), GROUND_SATURATION);
        const light = luminance(colour);
        if (dark ? light > bestLuminance : light < bestLuminance) {
          best = colour;
          bestLuminance = light;
        }
      }
    }
  }
  return best;
}

function litField({ mode, field, glows }: ResolvedPalette, x: number, y: number, width: number, height: number) {
  let colour = field;
  for (const index of [3, 2, 1, 0] as const) {
    const glow = GLOWS[index];
    const across = (x - (width * glow.x) / 100) / glow.width;
    const down = (y - (height * glow.y) / 100) / glow.height;
    const distance = Math.sqrt(across * across + down * down);
    if (distance < GLOW_REACH) {
      colour = over(glows[index], GLOW_ALPHA[mode][index] * (1 - distance / GLOW_REACH), colour);
    }
  }
  return colour;
}

/** Every surface on which a colour can appear, at the hardest point of the ground. */
export function surfaces(
  palette: ResolvedPalette,
  step = FINE_STEP,
  alphas = GLASS_ALPHA[palette.mode],
  flyout: { tint?: Rgb; alpha?: number } = {},
) {
  const { mode, accent } = palette;
  const dark = mode === 'dark';
  const glass = (tint: Rgb, alpha: number, behind: Rgb) => over(WHITE, WHITE_WASH[mode], over(tint, alpha, behind));
  const [paneTint, sheetTint, popoverTint, paletteTint] = palette.tints;
  const [paneAlpha, sheetAlpha, popoverAlpha, paletteAlpha] = alphas;

  const ground = hardestField(palette, step);
  const pane = glass(paneTint, paneAlpha, ground);
  const sheet = glass(sheetTint, sheetAlpha, ground);

  const hoverInk = dark ? WHITE : palette.ink;
  const behindSheet = saturate(sheet, BACKDROP_SATURATION);
  const behindButton = saturate(accent, BACKDROP_SATURATION);
  const behindScrim = saturate(over(palette.scrim, SCRIM_ALPHA[mode], accent), BACKDROP_SATURATION);
  const flyoutGlass = (behind: Rgb) =>
    glass(flyoutTint(palette, flyout.tint), flyout.alpha ?? FLYOUT_ALPHA[mode], behind);
  return {
    pane,
    sheet,
    /** A pressed row of the sheet, or a pressed link of the pane. */
    hover: over(hoverInk, HOVER, sheet),
    navHover: over(hoverInk, HOVER, pane),
    /** The current tab. */
    strong: over(WHITE, STRONG[mode], sheet),
    input: over(dark ? BLACK : WHITE, INPUT[mode], sheet),
    // Text on a floating surface is hardest to read over a primary button, the strongest colour on a screen.
    popover: glass(popoverTint, popoverAlpha, behindButton),
    popoverOverSheet: glass(popoverTint, popoverAlpha, behindSheet),
    palette: glass(paletteTint, paletteAlpha, behindScrim),
    flyoutOverSheet: flyoutGlass(behindSheet),
    flyout: flyoutGlass(behindButton),
  };
}
