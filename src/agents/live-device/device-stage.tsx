/*
 * Picks the one thing that stands in the stage by asking, in a fixed order, what is still absent:
 * contact with the computer, a chosen device, a running device, its picture size. The first absent
 * one decides, so each later check can rely on the earlier ones. When nothing is absent, the live
 * screen gets the pictures and, unless the person may only watch, the touch handler.
 */
import { ActivityIndicator, StyleSheet, View } from 'react-native';

import { EmptyState } from '@/ui/components/feedback/empty-state';
import { Key } from '@/ui/components/keys/key';
import { Detail } from '@/ui/components/text/txt';
import { SPACE } from '@/ui/theme/tokens';
import { useTheme } from '@/ui/theme/use-theme';

import { DeviceScreen } from './device-screen';
import type { DeviceWatch, WatchView } from './stream/device-watch';

interface DeviceStageProps {
  view: WatchView;
  watch: DeviceWatch;
  computer: string;
  watchOnly: boolean;
  onPick: () => void;
}

/** The device's screen, or why it is not there. */
export function DeviceStage({ view, watch, computer, watchOnly, onPick }: DeviceStageProps) {
  const { watched, size, listed, status } = view;
  // A device that is already watched goes on to the checks below even before the list has come.
  if (!watched && !listed) {
    // The notice above says why nothing comes.
    if (status === 'ended') return null;
    return <Waiting text={status === 'reconnecting' ? 'Reaching the Mac again…' : `Reaching ${computer}…`} />;
  }
  if (!watched) {
    return (
      <EmptyState
        icon="smartphone"
        title="Pick a device"
        body={`The simulators and emulators on ${computer} show here, live.`}
        action={<Key testID="device-pick-empty" label="Pick a device" kind="primary" onPress={onPick} />}
      />
    );
  }
  const { id, name, state, shape } = watched;
  if (state === 'booting') return <Waiting text={`Starting ${name}…`} />;
  if (state !== 'on') {
    return (
      <EmptyState
        icon="power"
        title={`${name} is off`}
        body={`Start it on ${computer}: it runs there without a window, and its screen shows here.`}
        action={<Key testID="device-start" label="Start" kind="primary" icon="play" onPress={() => watch.boot(id)} />}
      />
    );
  }
  // `DeviceScreen` works out its box and each touch point from the size, so a device that is on
  // but has none yet waits here.
  if (!size) return <Waiting text="Waiting for its screen…" />;
  return (
    <DeviceScreen pictures={watch.pictures} size={size} shape={shape} onTouch={watchOnly ? undefined : watch.touch} />
  );
}

/**
 * The same words label the spinner for screen readers and stand below it.
 */
function Waiting({ text }: { text: string }) {
  const { c } = useTheme();
  return (
    <View style={styles.waiting}>
      <ActivityIndicator accessibilityLabel={text} color={c['color-accent']} />
      <Detail style={styles.words}>{text}</Detail>
    </View>
  );
}

const styles = StyleSheet.create({
  waiting: { gap: SPACE.md },
  words: { textAlign: 'center' },
});
