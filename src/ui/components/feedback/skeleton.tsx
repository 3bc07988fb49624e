import type { DimensionValue, ViewProps } from 'react-native';
import { StyleSheet, View } from 'react-native';

import type { Beat } from '@/platform/pulse';
import { Pulse } from '@/platform/pulse';
import { ROW_LAYOUT } from '@/ui/components/lists/list-row';
import { useEndlessMotion } from '@/ui/hooks/use-reduce-motion';
import { RADIUS, SPACE } from '@/ui/theme/tokens';
import { useTheme } from '@/ui/theme/use-theme';

const BEAT: Beat = { look: { opacity: [0.55, 1] }, ms: 800, back: true };

export interface SkeletonProps {
  width?: DimensionValue;
  height?: number;
  radius?: number;
}

/** Stands where a line will be. */
export const Skeleton = (line: SkeletonProps) => <Pulsing style={useLine(line)} />;

const Line = (line: SkeletonProps) => <View style={useLine(line)} />;

function useLine({ width = '100%', height = 14, radius = RADIUS.sm }: SkeletonProps) {
  const { c, name } = useTheme();
  // On a dark ground the skeleton's own colour can hardly be seen.
  const backgroundColor = c[name === 'dark' ? 'color-border-strong' : 'skeleton-base'];
  return { width, height, borderRadius: radius, backgroundColor };
}

/** One animation for all lines of a list. Each one costs time, which the phone does not have while it loads. */
const Pulsing = (view: ViewProps) => <Pulse beat={BEAT} beats={useEndlessMotion()} {...view} />;

/** Stands where a list will be, with rows as high as those of `ListRow`. */
export function SkeletonRows({ rows = 6 }: { rows?: number }) {
  return (
    <Pulsing accessible accessibilityRole="progressbar" accessibilityLabel="Loading">
      {Array.from({ length: rows }, (_, row) => (
        <View key={row} style={styles.row}>
          <Line width={28} height={28} radius={14} />
          <View style={styles.lines}>
            <Line width={`${60 + ((17 * row) % 30)}%`} />
            <Line width={`${30 + ((11 * row) % 25)}%`} height={11} />
          </View>
        </View>
      ))}
    </Pulsing>
  );
}

const styles = StyleSheet.create({
  row: ROW_LAYOUT,
  lines: { flex: 1, gap: SPACE.xs },
});
