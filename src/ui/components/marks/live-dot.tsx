import { StyleSheet } from 'react-native';

import type { Beat } from '@/platform/pulse';
import { Pulse } from '@/platform/pulse';
import { useEndlessMotion } from '@/ui/hooks/use-reduce-motion';
import { useTheme } from '@/ui/theme/use-theme';

const BEAT: Beat = { look: { opacity: [1, 0.3] }, ms: 900, back: true };

export type LiveTone = 'accent' | 'success' | 'danger' | 'warning' | 'faint';

/** A dot that pulses while something is at work. */
export function LiveDot({ live, tone = 'accent' }: { live: boolean; tone?: LiveTone }) {
  const { c } = useTheme();
  const moves = useEndlessMotion();
  return <Pulse beat={BEAT} beats={live && moves} style={[styles.dot, { backgroundColor: c[`color-${tone}`] }]} />;
}

const styles = StyleSheet.create({
  dot: { width: 8, height: 8, borderRadius: 4 },
});
