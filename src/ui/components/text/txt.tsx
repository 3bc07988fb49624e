import type { ComponentProps, Ref } from 'react';
import type { TextStyle } from 'react-native';
import { StyleSheet, Text } from 'react-native';

import type { ColourTokens } from '@/ui/theme/color-tokens';
import { FONT, TRACKING, TYPE } from '@/ui/theme/tokens';
import { useTheme } from '@/ui/theme/use-theme';

export type TxtVariant = keyof typeof variants;
export type TxtTone = keyof typeof TONES;

/**
 * Android's own links are dead in a text that can be selected: `LinkedTxt` has others. And it knows nothing of `aria-live`
 * on a text: `accessibilityLiveRegion` is read out.
 */
export interface TxtProps extends Omit<ComponentProps<typeof Text>, 'dataDetectorType' | 'aria-live'> {
  variant?: TxtVariant;
  tone?: TxtTone;
  ref?: Ref<Text>;
}

/** Keeps the place of a line that is still to come, so that nothing moves when it comes. */
export const EMPTY_LINE = '\u00a0';

/** All text of the app. */
export function Txt({ variant = 'body', tone = 'text', style, ...text }: TxtProps) {
  const { c } = useTheme();
  const own = text.maxFontSizeMultiplier ? withoutLine(variants[variant]) : variants[variant];
  return <Text {...text} style={[own, { color: c[TONES[tone]] }, style]} />;
}

/** What stands at the edge of things: a date, a figure, small print. */
export const Caption = (text: TxtProps) => <Txt variant="caption" tone="faint" {...text} />;

/** A name in small capitals, above what it names. */
export const Caps = (text: TxtProps) => <Txt variant="caps" tone="faint" {...text} />;

/** The quieter words below a title. */
export const Detail = (text: TxtProps) => <Txt variant="small" tone="muted" {...text} />;

/** A faint line, which says that there is nothing here or how something works. */
export const Aside = (text: TxtProps) => <Txt variant="small" tone="faint" {...text} />;

/** Android limits only the growth of the letters. A given line height would grow all the same, so it is left out. */
const withoutLine = ({ lineHeight: _, ...letters }: TextStyle) => letters;

const TONES = {
  text: 'color-text',
  muted: 'color-muted',
  faint: 'color-faint',
  accent: 'color-accent-ink',
  danger: 'color-danger',
  success: 'color-success',
  warning: 'color-warning',
  review: 'color-review-ink',
  onAccent: 'color-accent-text',
} as const satisfies Record<string, keyof ColourTokens>;

export const variants = StyleSheet.create({
  hero: { fontFamily: FONT.bold, fontSize: TYPE.hero, lineHeight: 42, letterSpacing: TRACKING.display },
  display: { fontFamily: FONT.bold, fontSize: TYPE.display, lineHeight: 36, letterSpacing: TRACKING.display },
  heading: { fontFamily: FONT.semibold, fontSize: TYPE.heading, lineHeight: 28, letterSpacing: TRACKING.heading },
  title: { fontFamily: FONT.semibold, fontSize: TYPE.title, lineHeight: 23 },
  body: { fontFamily: FONT.regular, fontSize: TYPE.body, lineHeight: 22 },
  strong: { fontFamily: FONT.semibold, fontSize: TYPE.body, lineHeight: 22 },
  small: { fontFamily: FONT.regular, fontSize: TYPE.small, lineHeight: 18 },
  smallStrong: { fontFamily: FONT.semibold, fontSize: TYPE.small, lineHeight: 18 },
  caption: { fontFamily: FONT.medium, fontSize: TYPE.caption, lineHeight: 16 },
  caps: {
    fontFamily: FONT.semibold,
    fontSize: TYPE.micro,
    lineHeight: 14,
    letterSpacing: TRACKING.caps,
    textTransform: 'uppercase',
  },
  mono: { fontFamily: FONT.mono, fontSize: TYPE.small, lineHeight: 19 },
  monoSmall: { fontFamily: FONT.mono, fontSize: TYPE.caption, lineHeight: 16 },
  number: { fontFamily: FONT.semibold, fontSize: TYPE.body, lineHeight: 22, fontVariant: ['tabular-nums'] },
});
