// A palette or a custom theme as the style sheet of a web page.
import type { TokenMap } from '@/ui/theme/color-tokens';
import { accentTokens, paletteTokens } from '@/ui/theme/palette-tokens';
import type { Mode, ResolvedPalette } from '@/ui/theme/palette-types';
import { paletteById, STYLES_PALETTE } from '@/ui/theme/palettes';
import { resolve } from '@/ui/theme/resolve-palette';
import { resolvedOf } from '@/ui/theme/resolve-theme';
import type { ThemeDocument } from '@/ui/theme/theme-document';
import { groundHalfFor } from '@/ui/theme/theme-ground';
import { backgroundOf, groundImage, groundVeil } from './ground-style';
import { extraTokens, flyoutTokens, shapeTokens } from './theme-style-tokens';

/** The palette mark of a page that shows a custom theme. */
export const CUSTOM_PALETTE = 'custom';

/** `fit` may change each half, for example to an accent of one's own. */
export function paletteCss(id: string, fit = (palette: ResolvedPalette) => palette) {
  const palette = paletteById(id);
  const tokensOf = (mode: Mode): TokenMap => {
    const own = resolve(palette[mode], mode);
    const fitted = fit(own);
    // The page's own styles are those of this palette: only an accent is left to say.
    if (palette.id === STYLES_PALETTE) return fitted === own ? {} : accentTokens(fitted);
    const tokens = paletteTokens(fitted);
    return palette.solid ? { ...tokens, groundImg: tokens['field-base'] } : tokens;
  };
  return [block(id, 'dark', tokensOf('dark')), block(id, 'light', tokensOf('light'))].filter(Boolean).join('\n');
}

export function themeCss(theme: ThemeDocument, id = CUSTOM_PALETTE) {
  const background = backgroundOf(theme);
  const tokensOf = (mode: Mode): TokenMap => {
    const half = theme[mode];
    const ground = groundHalfFor(background, mode);
    return {
      ...paletteTokens(resolvedOf(half, mode)),
      groundImg: groundImage(ground, half.field),
      ...(ground.kind === 'image' && { 'ground-veil': groundVeil(half.field) }),
      ...extraTokens(half, mode, theme.glass),
      ...(theme.flyout && flyoutTokens(theme.flyout, mode)),
    };
  };
  return [
    block(id, 'both', shapeTokens(theme)),
    block(id, 'dark', tokensOf('dark')),
    block(id, 'light', tokensOf('light')),
  ].join('\n');
}

const MODE_CONDITION = { both: '', dark: ':not([data-theme="light"])', light: '[data-theme="light"]' };

function block(id: string, mode: keyof typeof MODE_CONDITION, tokens: TokenMap) {
  const lines = Object.entries(tokens).map(([name, value]) => `  --${name}: ${value};\n`);
  return lines.length > 0 && `:root[data-palette="${id}"]${MODE_CONDITION[mode]} {\n${lines.join('')}}`;
}
