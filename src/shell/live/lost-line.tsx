import { StyleSheet, View } from 'react-native';
import Animated from 'react-native-reanimated';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import { useHubLost, useHubSilent } from '@/core/hub/reads/lost-hub';
import { Txt } from '@/ui/components/text/txt';
import { useDebounced } from '@/ui/hooks/use-debounced';
import { useAppInFront } from '@/ui/hooks/use-on-screen';
import { fadeIn, fadeOut } from '@/ui/theme/motion';
import { RADIUS, SPACE } from '@/ui/theme/tokens';
import { useTheme } from '@/ui/theme/use-theme';

/** Most losses are over after this time, and nobody has to know of them. */
const PATIENCE_MS = 4000;

/**
 * Says on every screen that what it shows may be old: there is no live socket, and reads fail as well. It ends above the
 * title, and begins in the system's bar, the middle of which is free. So nothing moves for it, and it takes no touches.
 */
export function LostLine() {
  const { c } = useTheme();
  const { top } = useSafeAreaInsets();
  const inFront = useAppInFront();
  const lost = useHubLost() && inFront;
  const forLong = useDebounced(lost, PATIENCE_MS, false);
  const silent = useHubSilent();
  if (!lost || !forLong || !silent) return null;
  return (
    <View style={[styles.place, { minHeight: top + SPACE.sm }]}>
      <Animated.View
        testID="hub-lost"
        entering={fadeIn()}
        exiting={fadeOut()}
        aria-live="polite"
        style={[styles.line, { backgroundColor: c['flyout-solid'], borderColor: c['flyout-border'] }]}
      >
        <Txt variant="caption" tone="muted">
          Reaching the server again…
        </Txt>
      </Animated.View>
    </View>
  );
}

const styles = StyleSheet.create({
  place: {
    position: 'absolute',
    top: 0,
    right: 0,
    left: 0,
    alignItems: 'center',
    justifyContent: 'flex-end',
    pointerEvents: 'none',
  },
  line: {
    paddingHorizontal: SPACE.md,
    paddingVertical: SPACE.xxs,
    borderRadius: RADIUS.pill,
    borderWidth: StyleSheet.hairlineWidth,
  },
});
