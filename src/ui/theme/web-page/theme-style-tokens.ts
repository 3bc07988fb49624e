// What a custom theme sets on a web page beyond the colours that screens know: its shape, its glass and its flyouts.
import { css, hex } from '@/ui/theme/colour';
import type { Mode } from '@/ui/theme/palette-types';
import { FLYOUT_ALPHA, GLASS_ALPHA } from '@/ui/theme/resolve-palette';
import { stateTokens } from '@/ui/theme/resolve-theme';
import type { Density, ThemeDocument, ThemeFlyout, ThemeGlass, ThemeHalf } from '@/ui/theme/theme-document';
import { FLYOUT_DESIGNED } from '@/ui/theme/theme-from-palette';

/**
 * Keeps floating-point noise out of the CSS: 0.07 * 100 is 7.000000000000001 and is written as 7.
 */
const round3 = (value: number) => Math.round(value * 1000) / 1000;
const percent = (part: number) => `${round3(part * 100)}%`;

/** The alpha of glass that is `designed` at an opacity of 50 and opaque at 100. */
export const glassAlpha = (designed: number, opacity: number) =>
  opacity <= 50 ? (designed * opacity) / 50 : designed + ((1 - designed) * (opacity - 50)) / 50;

/**
 * The tokens that differ by mode. `themeCss` spreads them after the palette's own, so a name that
 * occurs in both takes its value from here.
 */
export function extraTokens(half: ThemeHalf, mode: Mode, glass: ThemeGlass) {
  const [pane, sheet, popover, palette] = GLASS_ALPHA[mode];
  const alpha = (designed: number) => percent(glassAlpha(designed, glass.opacity));
  const diffAlpha = mode === 'dark' ? 0.13 : 0.1;
  // Stays falsy when the theme sets no flyout colour, which picks the second branch below.
  const flyout = half.flyout && hex(half.flyout);
  // Without a flyout colour, the floating blur and saturation are set to the full values of the
  // glass. They override the weaker ones of `shapeTokens`, whose block comes earlier and has a
  // less specific selector: with a blur of 20, 20px replaces 14px.
  return {
    'shadow-ink': css(hex(half.shadow)),
    ...stateTokens(half, mode),
    'diff-add-bg': css(hex(half.diffAdd), diffAlpha),
    'diff-del-bg': css(hex(half.diffDel), diffAlpha),
    'diff-add-sign': half.diffAddSign,
    'diff-del-sign': half.diffDelSign,
    'pane-alpha': alpha(pane),
    'sheet-alpha': alpha(sheet),
    'popover-alpha': alpha(popover),
    'palette-alpha': alpha(palette),
    // A flyout without a colour of its own is of the pane's glass.
    ...(flyout
      ? { 'flyout-alpha': alpha(FLYOUT_ALPHA[mode]), 'flyout-solid': css(flyout, 0.97), 'flyout-tint': css(flyout) }
      : {
          'glass-blur-float': `${glass.blur}px`,
          'glass-saturate-float': `${glass.saturation}%`,
          'flyout-tint': 'var(--pane-tint)',
          'flyout-alpha': alpha(pane),
        }),
  };
}

export const flyoutTokens = ({ border, shadow }: ThemeFlyout, mode: Mode) => ({
  'flyout-border': flyoutBorder(border),
  'flyout-shadow': flyoutShadow(shadow, mode),
});

/**
 * Runs from nothing through the designed border at 50 to the strong one at 100. Each half of the
 * scale is stretched to a full percentage: 30 gives 60% of the glass border over transparent, 80
 * gives 60% of the strong border over the glass one.
 */
function flyoutBorder(strength: number) {
  if (strength === 0) return 'transparent';
  if (strength === FLYOUT_DESIGNED) return 'var(--glass-border)';
  if (strength === 100) return 'var(--color-border-strong)';
  return strength < FLYOUT_DESIGNED
    ? `color-mix(in srgb, var(--glass-border) ${2 * strength}%, transparent)`
    : `color-mix(in srgb, var(--color-border-strong) ${2 * (strength - 50)}%, var(--glass-border))`;
}

/**
 * Scales offset, blur and ink of both layers by the same factor. At strength 80 the factor is 1.6,
 * so the large dark layer becomes 25.6px, 64px and 67.2%.
 */
function flyoutShadow(strength: number, mode: Mode) {
  if (strength === 0) return 'none';
  if (strength === FLYOUT_DESIGNED) return 'var(--shadow-pop)';
  const factor = round3(strength / FLYOUT_DESIGNED);
  const layer = (offset: number, blur: number, ink: number) =>
    `0 ${round3(offset * factor)}px ${round3(blur * factor)}px ` +
    `color-mix(in srgb, var(--shadow-ink) ${round3(ink * factor)}%, transparent)`;
  // Ink in percent at the designed strength. Strength 100 doubles it, to at most 84%, so it stays
  // a valid percentage.
  const [near, far] = mode === 'dark' ? [42, 26] : [20, 10];
  return `${layer(16, 40, near)}, ${layer(2, 6, far)}`;
}

const DENSITY_FACTOR: Record<Density, number> = { compact: 0.85, comfortable: 1, roomy: 1.15 };

/**
 * The tokens that hold in both modes. Density scales spacing and heights but not the radii: a
 * space of 2rem is 1.7rem when compact and 2.3rem when roomy, while a radius of 10 always gives
 * 7.5, 10, 15 and 20px. Floating glass is a little weaker, but its saturation never drops below
 * 100%, so 103 gives 100% and 180 gives 175%.
 */
export function shapeTokens({ radius, density, font_body, font_mono, glass }: ThemeDocument) {
  const px = (value: number) => `${round3(value)}px`;
  const rem = (value: number) => `${round3(value * DENSITY_FACTOR[density])}rem`;
  return {
    'radius-sm': px(radius * 0.75),
    radius: px(radius),
    'radius-lg': px(radius * 1.5),
    'radius-xl': px(radius * 2),
    'space-1': rem(0.25),
    'space-2': rem(0.5),
    'space-3': rem(0.75),
    'space-4': rem(1),
    'space-5': rem(1.5),
    'space-6': rem(2),
    'space-7': rem(3),
    'control-height': rem(2.25),
    'control-height-sm': rem(2),
    'row-height': rem(2.75),
    'font-body': `"${font_body}", system-ui, -apple-system, "Segoe UI", Roboto, sans-serif`,
    'font-mono': `"${font_mono}", ui-monospace, "SF Mono", Menlo, Consolas, monospace`,
    'glass-blur': px(glass.blur),
    'glass-blur-float': px(glass.blur * 0.7),
    'glass-saturate': `${glass.saturation}%`,
    'glass-saturate-float': `${Math.max(100, glass.saturation - 5)}%`,
  };
}
