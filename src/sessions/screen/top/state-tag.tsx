import { StyleSheet, View } from 'react-native';

import { isBusy, STATE_LABELS } from '@/core/session/session-state';
import type { ThreadState } from '@/core/session/thread';
import { LiveDot } from '@/ui/components/marks/live-dot';
import { STATE_FILL, STATE_INK } from '@/ui/components/marks/state-colours';
import { Txt } from '@/ui/components/text/txt';
import { BAR_GROWTH, RADIUS, SPACE } from '@/ui/theme/tokens';
import { useTheme } from '@/ui/theme/use-theme';

export function StateTag({ state }: { state: ThreadState }) {
  const { c } = useTheme();
  // A newer hub may have states that the app does not know.
  const known = Object.hasOwn(STATE_LABELS, state);
  const look = known ? state : 'offline';
  return (
    <View testID="state-tag" style={[styles.tag, { backgroundColor: c[STATE_FILL[look]] }]}>
      {isBusy(state) && <LiveDot live tone={state === 'waiting' ? 'warning' : 'accent'} />}
      <Txt
        variant="caption"
        // Whoever waits for the agent hears that it asks or is done.
        accessibilityLiveRegion="polite"
        numberOfLines={1}
        maxFontSizeMultiplier={BAR_GROWTH}
        style={{ color: c[STATE_INK[look]] }}
      >
        {known ? STATE_LABELS[state] : state}
      </Txt>
    </View>
  );
}

const styles = StyleSheet.create({
  tag: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 5,
    paddingHorizontal: SPACE.sm,
    paddingVertical: SPACE.xxs,
    borderRadius: RADIUS.pill,
  },
});
