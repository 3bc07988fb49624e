import { StyleSheet, View } from 'react-native';

import type { ThreadState } from '@/core/session/thread';
import type { Beat } from '@/platform/pulse';
import { Pulse } from '@/platform/pulse';
import { useEndlessMotion } from '@/ui/hooks/use-reduce-motion';
import { useTheme } from '@/ui/theme/use-theme';

import { LIVE_STATES, STATE_INK } from './state-colours';

const BEAT: Beat = { look: { opacity: [0.45, 0], scale: [1, 2.4] }, ms: 1100, back: false };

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
  return moves && <Pulse beat={BEAT} beats style={[styles.dot, styles.ring, { backgroundColor: colour }]} />;
}

const styles = StyleSheet.create({
  box: { alignItems: 'center', justifyContent: 'center', width: 20, height: 20 },
  dot: { width: 10, height: 10, borderRadius: 5 },
  ring: { position: 'absolute' },
});
