import { useEffect } from 'react';
import { StyleSheet, View } from 'react-native';
import Animated, { Easing, useAnimatedStyle, useSharedValue, withRepeat, withTiming } from 'react-native-reanimated';

import type { ThreadState } from '@/core/session/thread';
import { useTheme } from '@/ui/theme/use-theme';

import { LIVE_STATES, STATE_INK } from './state-colours';
import { useReduceMotion } from './use-reduce-motion';

const PULSE = { duration: 1100, easing: Easing.out(Easing.quad) };

/** A session's state. It pulses while the session is doing something. */
export function StateDot({ state }: { state: ThreadState }) {
  const { c } = useTheme();
  const still = useReduceMotion();
  const colour = c[STATE_INK[state]];
  return (
    <View style={styles.box}>
      {LIVE_STATES.has(state) && !still && <Ring colour={colour} />}
      <View style={[styles.dot, { backgroundColor: colour }]} />
    </View>
  );
}

function Ring({ colour }: { colour: string }) {
  const progress = useSharedValue(0);
  const ring = useAnimatedStyle(() => ({
    opacity: 0.45 * (1 - progress.get()),
    transform: [{ scale: 1 + 1.4 * progress.get() }],
  }));
  useEffect(() => progress.set(withRepeat(withTiming(1, PULSE), -1)), [progress]);
  return <Animated.View style={[styles.dot, styles.ring, { backgroundColor: colour }, ring]} />;
}

const styles = StyleSheet.create({
  box: { alignItems: 'center', justifyContent: 'center', width: 20, height: 20 },
  dot: { width: 10, height: 10, borderRadius: 5 },
  ring: { position: 'absolute' },
});
