import { StyleSheet, View } from 'react-native';
import Animated, { css } from 'react-native-reanimated';

import type { ThreadState } from '@/core/session/thread';
import { useEndlessMotion } from '@/ui/hooks/use-reduce-motion';
import { useTheme } from '@/ui/theme/use-theme';

import { LIVE_STATES, STATE_INK } from './state-colours';

// Animated by key frames, it needs no script, as a list may show dozens.
const PULSE = {
  animationName: css.keyframes({
    from: { opacity: 0.45, transform: [{ scale: 1 }] },
    to: { opacity: 0, transform: [{ scale: 2.4 }] },
  }),
  animationDuration: 1100,
  animationTimingFunction: 'ease-out',
  animationIterationCount: 'infinite',
} as const;

/** A session's state. It pulses while the session is doing something. */
export function StateDot({ state }: { state: ThreadState }) {
  const { c } = useTheme();
  const colour = c[STATE_INK[state]];
  return (
    <View style={styles.box}>
      {LIVE_STATES.has(state) && <Ring colour={colour} />}
      <View style={[styles.dot, { backgroundColor: colour }]} />
    </View>
  );
}

function Ring({ colour }: { colour: string }) {
  const moves = useEndlessMotion();
  return moves && <Animated.View style={[styles.dot, styles.ring, PULSE, { backgroundColor: colour }]} />;
}

const styles = StyleSheet.create({
  box: { alignItems: 'center', justifyContent: 'center', width: 20, height: 20 },
  dot: { width: 10, height: 10, borderRadius: 5 },
  ring: { position: 'absolute' },
});
