import { StyleSheet } from 'react-native';
import Animated, { css } from 'react-native-reanimated';

import { useEndlessMotion } from '@/ui/hooks/use-reduce-motion';
import { useTheme } from '@/ui/theme/use-theme';

// Animated by key frames, it needs no script.
const PULSE = {
  animationName: css.keyframes({ from: { opacity: 1 }, to: { opacity: 0.3 } }),
  animationDuration: 900,
  animationDirection: 'alternate',
  animationIterationCount: 'infinite',
} as const;

export type LiveTone = 'accent' | 'success' | 'danger' | 'warning' | 'faint';

/** A dot that pulses while something is at work. */
export function LiveDot({ live, tone = 'accent' }: { live: boolean; tone?: LiveTone }) {
  const { c } = useTheme();
  const moves = useEndlessMotion();
  return <Animated.View style={[styles.dot, live && moves && PULSE, { backgroundColor: c[`color-${tone}`] }]} />;
}

const styles = StyleSheet.create({
  dot: { width: 8, height: 8, borderRadius: 4 },
});
