import { View } from 'react-native';

import type { ColourTokens } from '@/ui/theme/color-tokens';
import { useTheme } from '@/ui/theme/use-theme';

import { Bar } from './bar';

export interface ProgressBarProps {
  percent: number;
  /** The words for a screen reader. */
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
    >
      <Bar percent={percent} height={height} colour={c[ink ?? (percent >= 100 ? 'color-success' : 'color-accent')]} />
    </View>
  );
}
