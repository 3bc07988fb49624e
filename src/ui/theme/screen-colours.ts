// The colours that screens read by name: of a built-in palette, with an accent of one's own, or of a custom theme.
import { withAccent } from './accent';
import { byMode } from './by-mode';
import type { ColourTokens, TokenMap } from './color-tokens';
import { COLOR_TOKENS } from './color-tokens';
import { css, hex } from './colour';
import { nativeColor } from './native-color';
import type { Mode, ResolvedPalette } from './palette-types';
import { accentTokens, paletteTokens } from './palette-tokens';
import { paletteById, STYLES_PALETTE } from './palettes';
import { resolve } from './resolve-palette';
import { SOFT } from './surfaces';
import type { ThemeDocument } from './theme-document';
import { FLYOUT_DESIGNED } from './theme-from-palette';
import { resolvedOf, stateTokens } from './resolve-theme';

/** Lines, borders and fills are the ink at a few per cent. */
const INK_ALPHA = byMode({
  'color-fill': [0.045, 0.04],
  'color-fill-hover': [0.065, 0.065],
  'color-fill-strong': [0.11, undefined],
  'color-hairline': [0.08, 0.09],
  'color-border': [0.13, 0.14],
  'color-border-strong': [0.22, 0.24],
  'tile-border': [0.08, 0.08],
  'skeleton-base': [0.055, 0.1],
});

/** A custom theme takes the place of palette and accent. An accent is a hex colour, or empty for the palette's own. */
export function paletteFor(id: string, mode: Mode, accent = '', theme: ThemeDocument | null = null): ColourTokens {
  return laidOver(COLOR_TOKENS[mode], theme ? themeFor(theme, mode) : builtInTokens(id, mode, accent));
}

/** Replaces the values of a table. Tokens that the table lacks are for web pages, and are left out. */
function laidOver<Name extends string>(table: Record<Name, string>, tokens: Partial<TokenMap>) {
  const colours = { ...table };
  for (const name in colours) colours[name] = nativeColor(tokens[name] ?? table[name]);
  return colours;
}

function builtInTokens(id: string, mode: Mode, accent: string) {
  const own = resolve(paletteById(id)[mode], mode);
  const palette = accent ? withAccent(own, accent) : own;
  if (id !== STYLES_PALETTE) return derivedTokens(palette);
  // The table holds this very palette, drawn by hand. So only an accent can change it.
  return accent ? { ...accentTokens(palette), 'color-accent-soft': softAccent(palette) } : {};
}

function themeFor(theme: ThemeDocument, mode: Mode) {
  const half = theme[mode];
  const palette = resolvedOf(half, mode);
  return {
    ...derivedTokens(palette),
    ...stateTokens(half, mode),
    ...(half.flyout && { 'flyout-solid': css(hex(half.flyout)) }),
    ...(theme.flyout && { 'flyout-border': flyoutBorder(palette, theme.flyout.border) }),
  };
}

export function derivedTokens(palette: ResolvedPalette) {
  const lines = Object.entries(INK_ALPHA[palette.mode]).map(([name, alpha]) => [name, css(palette.ink, alpha)]);
  return {
    ...paletteTokens(palette),
    ...Object.fromEntries(lines),
    'color-accent-soft': softAccent(palette),
    'flyout-solid': css(palette.solids[0]),
    'flyout-border': css(palette.ink, INK_ALPHA[palette.mode]['color-border']),
  };
}

const softAccent = ({ accent, mode }: ResolvedPalette) => css(accent, SOFT[mode]);

/** The border of a flyout: none at 0, the ordinary one at 50, and a strong one at 100. */
function flyoutBorder({ mode, ink }: ResolvedPalette, strength: number) {
  if (strength === 0) return 'transparent';
  const { 'color-border': ordinary, 'color-border-strong': strong } = INK_ALPHA[mode];
  const alpha =
    strength <= FLYOUT_DESIGNED
      ? (ordinary * strength) / FLYOUT_DESIGNED
      : ordinary + ((strong - ordinary) * (strength - FLYOUT_DESIGNED)) / (100 - FLYOUT_DESIGNED);
  return css(ink, Math.round(alpha * 1000) / 1000);
}
