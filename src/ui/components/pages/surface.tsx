import type { ReactNode } from 'react';
import type { StyleProp, ViewStyle } from 'react-native';
import { StyleSheet, View } from 'react-native';

import { RADIUS, SPACE } from '@/ui/theme/tokens';
import type { CurrentTheme } from '@/ui/theme/use-theme';
import { useTheme } from '@/ui/theme/use-theme';

export type SurfaceKind = 'raised' | 'inset' | 'accent' | 'flat';

export interface SurfaceProps {
  children?: ReactNode;
  kind?: SurfaceKind;
  /** How far its blocks stand apart. With it they keep clear of its edges, too. */
  gap?: number;
  style?: StyleProp<ViewStyle>;
  testID?: string;
}

/** The card on which most content sits. */
export function Surface({ children, kind = 'raised', gap, style, testID }: SurfaceProps) {
  const theme = useTheme();
  const { c, name } = theme;
  return (
    <View
      testID={testID}
      style={[
        styles.card,
        {
          backgroundColor: GROUNDS[kind](theme),
          borderColor: c[kind === 'accent' ? 'color-accent' : 'tile-border'],
        },
        kind === 'raised' && { boxShadow: `0 8px 16px rgba(0, 0, 0, ${name === 'dark' ? 0.32 : 0.09})` },
        gap !== undefined && { gap, padding: SPACE.lg },
        style,
      ]}
    >
      {(kind === 'raised' || kind === 'accent') && (
        <View style={[styles.light, { backgroundColor: c[name === 'dark' ? 'glass-border' : 'glass-highlight'] }]} />
      )}
      {children}
    </View>
  );
}

/** The ground of cards that stand out from the screen. */
export const cardGround = ({ c, name }: CurrentTheme) => c[name === 'dark' ? 'pane-solid' : 'sheet-solid'];

const GROUNDS: Record<SurfaceKind, (theme: CurrentTheme) => string> = {
  raised: cardGround,
  inset: ({ c }) => c['color-field'],
  accent: ({ c }) => c['color-accent-soft'],
  flat: ({ c }) => c['tile-bg'],
};

const styles = StyleSheet.create({
  // Cuts off the background of a pressed row at the round corners.
  card: { borderRadius: RADIUS.xl, borderWidth: StyleSheet.hairlineWidth, overflow: 'hidden' },
  light: {
    position: 'absolute',
    top: 0,
    left: RADIUS.xl,
    right: RADIUS.xl,
    height: StyleSheet.hairlineWidth,
    pointerEvents: 'none',
  },
});
