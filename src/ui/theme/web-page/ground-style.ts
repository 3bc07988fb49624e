// The ground of a custom theme as a style of a web page.
import { css, hex, over, toHex } from '@/ui/theme/colour';
import type { Mode } from '@/ui/theme/palette-types';
import { GLOW_ALPHA } from '@/ui/theme/resolve-palette';
import type { GroundHalf, ThemeBackground, ThemeDocument } from '@/ui/theme/theme-document';
import { isPicture, SOLID_GROUND } from '@/ui/theme/theme-ground';

/** The part of the field that lies over a picture, so that text reads on it. */
const VEIL = 0.92;

/** The document's background; one without is lit by its own three lights. */
export function backgroundOf(theme: ThemeDocument): ThemeBackground {
  return theme.background ?? { light: litGround(theme, 'light'), dark: litGround(theme, 'dark'), same_in_dark: false };
}

function litGround({ glass, ...theme }: ThemeDocument, mode: Mode): GroundHalf {
  if (glass.opacity >= 100) return SOLID_GROUND;
  const { field, glowA, glowB, glowC } = theme[mode];
  const [alphaA, alphaB, alphaC] = GLOW_ALPHA[mode];
  const lit = (glow: string, alpha: number) => toHex(over(hex(glow), alpha, hex(field)));
  return {
    kind: 'gradient',
    mode: 'glow',
    angle: 160,
    lights: [
      { color: lit(glowA, alphaA), x: 6, y: -8, stop: 0 },
      { color: lit(glowB, alphaB), x: 100, y: 104, stop: 50 },
      { color: lit(glowC, alphaC), x: 72, y: 22, stop: 100 },
    ],
  };
}

export function groundImage({ kind, mode, angle, lights, image }: GroundHalf, fallback: string) {
  if (kind === 'image' && isPicture(image)) return `url("${image}") center / cover no-repeat fixed, ${fallback}`;
  if (kind !== 'gradient' || lights.length === 0) return fallback;
  if (mode === 'linear') {
    const stops = lights.map(({ color, stop }) => `${color} ${stop}%`);
    return `linear-gradient(${angle}deg, ${stops.join(', ')})`;
  }
  const glows = lights.map(({ color, x, y }) => `radial-gradient(70% 70% at ${x}% ${y}%, ${color}, transparent 70%)`);
  return [...glows, fallback].join(', ');
}

export const groundVeil = (field: string) => css(hex(field), VEIL);
