import { useEffect } from 'react';
import type { DimensionValue } from 'react-native';
import { StyleSheet, View } from 'react-native';
import Animated, { Easing, useAnimatedStyle, useSharedValue, withRepeat, withTiming } from 'react-native-reanimated';

import { HIT, RADIUS, SPACE } from '@/ui/theme/tokens';
import { useTheme } from '@/ui/theme/use-theme';

const PULSE = { duration: 800, easing: Easing.inOut(Easing.quad) };

export interface SkeletonProps {
  width?: DimensionValue;
  height?: number;
  radius?: number;
}

/** Stands where a line will be. */
export function Skeleton({ width = '100%', height = 14, radius = RADIUS.sm }: SkeletonProps) {
  const { c, name } = useTheme();
  const opacity = useSharedValue(0.55);
  const pulse = useAnimatedStyle(() => ({ opacity: opacity.get() }));
  useEffect(() => opacity.set(withRepeat(withTiming(1, PULSE), -1, true)), [opacity]);
  // On a dark ground the skeleton's own colour can hardly be seen.
  const backgroundColor = c[name === 'dark' ? 'color-border-strong' : 'skeleton-base'];
  return <Animated.View style={[{ width, height, borderRadius: radius, backgroundColor }, pulse]} />;
}

/** Stands where a list will be, with rows as high as those of `ListRow`. */
export function SkeletonRows({ rows = 6 }: { rows?: number }) {
  return (
    <View accessible accessibilityRole="progressbar" accessibilityLabel="Loading">
      {Array.from({ length: rows }, (_, row) => (
        <View key={row} style={styles.row}>
          <Skeleton width={28} height={28} radius={14} />
          <View style={styles.lines}>
            <Skeleton width={`${60 + ((17 * row) % 30)}%`} />
            <Skeleton width={`${30 + ((11 * row) % 25)}%`} height={11} />
          </View>
        </View>
      ))}
    </View>
  );
}

const styles = StyleSheet.create({
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: SPACE.md,
    minHeight: HIT + 8,
    paddingHorizontal: SPACE.lg,
  },
  lines: { flex: 1, gap: SPACE.xs },
});
