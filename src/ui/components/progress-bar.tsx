import { StyleSheet, View } from 'react-native';

import type { ColourTokens } from '@/ui/theme/color-tokens';
import { RADIUS } from '@/ui/theme/tokens';
import { useTheme } from '@/ui/theme/use-theme';

export interface ProgressBarProps {
  percent: number;
  /** What a screen reader calls it. */
  label?: string;
  height?: number;
  /** For a bar that tells how full something is, not how far it has come. */
  ink?: keyof ColourTokens;
}

export function ProgressBar({ percent, label = 'Progress', height = 6, ink }: ProgressBarProps) {
  const { c } = useTheme();
  return (
    <View
      accessibilityRole="progressbar"
      accessibilityLabel={label}
      aria-valuemin={0}
      aria-valuemax={100}
      aria-valuenow={percent}
      style={[styles.track, { height, backgroundColor: c['color-border'] }]}
    >
      <View
        style={{
          width: `${Math.min(Math.max(percent, 0), 100)}%`,
          height,
          borderRadius: RADIUS.pill,
          backgroundColor: c[ink ?? (percent >= 100 ? 'color-success' : 'color-accent')],
        }}
      />
    </View>
  );
}

const styles = StyleSheet.create({
  track: { borderRadius: RADIUS.pill, overflow: 'hidden' },
});
