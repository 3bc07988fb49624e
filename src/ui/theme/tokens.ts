// The fixed scales of every screen: the same in light and dark, for every palette and every custom theme.
// Lengths are density-independent pixels, times are milliseconds. Colours come from `useTheme`.

export const SPACE = { xxs: 2, xs: 4, sm: 8, md: 12, lg: 16, xl: 24, xxl: 32, xxxl: 48 } as const;

/** `pill` is larger than any control, so that its ends are fully round. */
export const RADIUS = { xs: 4, sm: 6, md: 8, lg: 12, xl: 16, xxl: 22, pill: 999 } as const;

/** The smallest touch target, and what the heights of controls start from. */
export const HIT = 44;

export const TYPE = {
  micro: 11,
  caption: 12,
  small: 13,
  body: 15,
  title: 17,
  heading: 22,
  display: 30,
  hero: 36,
} as const;

/**
 * How far texts that never wrap grow with the phone's setting: in bars, whose height is fixed, and in badges. They have to
 * fit beside others.
 */
export const BAR_GROWTH = 1.3;

/** The names under which the fonts are loaded. A weight is chosen by its family: never set `fontWeight` beside it. */
export const FONT = {
  regular: 'Geist_400Regular',
  medium: 'Geist_500Medium',
  semibold: 'Geist_600SemiBold',
  bold: 'Geist_700Bold',
  italic: 'Geist_400Regular_Italic',
  semiboldItalic: 'Geist_600SemiBold_Italic',
  mono: 'GeistMono_400Regular',
  monoMedium: 'GeistMono_500Medium',
} as const;

/** Letter spacing; `caps` is for text in capitals. */
export const TRACKING = { display: -0.66, heading: -0.35, caps: 0.7 } as const;

/** Times, and the factor by which a control shrinks while it is held. */
export const MOTION = { fast: 120, base: 180, sheetIn: 260, sheetOut: 200, pressScale: 0.97 } as const;

/** Sizes, and the stroke width on the icons' grid of 24 by 24. */
export const ICON = { sm: 14, md: 18, lg: 22, xl: 26, stroke: 1.9 } as const;

/** Wider windows centre a column of this width. */
export const COLUMN_MAX = 760;
