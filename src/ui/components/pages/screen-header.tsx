import type { Href } from 'expo-router';
import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';

import { IconKey } from '@/ui/components/keys/icon-key';
import type { TxtProps } from '@/ui/components/text/txt';
import { Caption, Txt } from '@/ui/components/text/txt';
import { HIT, SPACE } from '@/ui/theme/tokens';
import { useTheme } from '@/ui/theme/use-theme';

import { useGoneTitle } from './bar-title';
import { goBackTo } from './go-back';

export interface ScreenHeaderProps {
  title?: string;
  /** More than one for a title that can be read in full nowhere else. */
  titleLines?: number;
  subtitle?: string;
  subtitleLines?: number;
  /** What stands at the right: plain icons, which have margins of their own. */
  actions?: ReactNode;
  /** Filled keys in the place of `actions`. They end at the page's margin. */
  keys?: ReactNode;
  /** Stands in the place of the title. */
  center?: ReactNode;
  back?: boolean;
  onBack?: () => void;
  /** Where back leads when the screen was opened from outside. */
  parent?: Href;
  divider?: boolean;
}

/** The bar at the top of a screen that was opened from another one. */
export function ScreenHeader({
  title: ownTitle,
  titleLines = 1,
  subtitle,
  subtitleLines = 1,
  actions,
  keys,
  center,
  back = true,
  onBack,
  parent = '/',
  divider = false,
}: ScreenHeaderProps) {
  const { c } = useTheme();
  const goneTitle = useGoneTitle();
  const title = ownTitle ?? goneTitle;
  return (
    <View
      style={[
        styles.header,
        divider && { borderBottomWidth: StyleSheet.hairlineWidth, borderBottomColor: c['color-hairline'] },
      ]}
    >
      {back ? (
        <IconKey testID="back" icon="back" label="Back" again onPress={onBack ?? (() => goBackTo(parent))} />
      ) : (
        <View style={styles.noBack} />
      )}
      <View style={styles.middle}>
        {center ?? (
          <>
            {!!title && <HeaderTitle numberOfLines={titleLines}>{title}</HeaderTitle>}
            {!!subtitle && <HeaderSubtitle numberOfLines={subtitleLines}>{subtitle}</HeaderSubtitle>}
          </>
        )}
      </View>
      <View style={[styles.actions, !!keys && styles.keys]}>{keys || actions}</View>
    </View>
  );
}

/**
 * How far the words grow with the phone's font size. They share the bar with keys, so larger ones would only be cut.
 */
const GROWTH = 1.5;

export const HeaderTitle = (text: TxtProps) => (
  <Txt variant="title" numberOfLines={1} maxFontSizeMultiplier={GROWTH} accessibilityRole="header" {...text} />
);

export const HeaderSubtitle = (text: TxtProps) => (
  <Caption numberOfLines={1} maxFontSizeMultiplier={GROWTH} {...text} />
);

const styles = StyleSheet.create({
  header: {
    flexDirection: 'row',
    alignItems: 'center',
    minHeight: HIT + 8,
    paddingHorizontal: SPACE.xs,
  },
  noBack: { width: SPACE.md },
  middle: { flex: 1, paddingVertical: SPACE.xs },
  actions: { flexDirection: 'row', alignItems: 'center', minWidth: SPACE.md },
  keys: { gap: SPACE.xs, paddingLeft: SPACE.sm, paddingRight: SPACE.md },
});
