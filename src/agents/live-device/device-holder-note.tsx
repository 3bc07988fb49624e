/*
 * Tells who holds the watched device and offers to take it over. The props are first brought down
 * to one question, whether somebody is in the way, and the answer picks one of four outcomes: a
 * note for those who may only watch, a warning with a key, a word on the person's own agent, or
 * nothing.
 */
import { StyleSheet, View } from 'react-native';

import { confirm } from '@/ui/components/feedback/confirm';
import { Key } from '@/ui/components/keys/key';
import { Txt } from '@/ui/components/text/txt';
import { useOnce } from '@/ui/hooks/use-once';
import { SPACE } from '@/ui/theme/tokens';

import { holderLabel, WATCH_ONLY_WORDS } from './holder-words';
import type { DeviceHolder } from './stream/protocol';

interface DeviceHolderNoteProps {
  device: string;
  holder?: DeviceHolder | null;
  /** The holder is the person, or their agent. */
  mine?: boolean;
  /** Who was in the way of the last input. */
  busy?: DeviceHolder;
  watchOnly: boolean;
  onTakeOver: (from: DeviceHolder) => void;
}

/** Who else is at the watched device. */
export function DeviceHolderNote({ device, holder, mine, busy, watchOnly, onTakeOver }: DeviceHolderNoteProps) {
  // Whoever blocked the last input counts first, even when the holder is the person's own side.
  // Otherwise a holder is in the way only if not `mine`.
  const inTheWay = busy ?? (mine ? undefined : holder);
  const who = inTheWay ? holderLabel(inTheWay) : '';

  // The question and the call both use the holder from the render in which the key was pressed, so
  // the person takes over from the one they were asked about, even if the holder changes
  // meanwhile.
  const [takeOver] = useOnce(async () => {
    const message = `${who} is using ${device} now. Take it over? They can still watch.`;
    const goOn = await confirm({ title: 'Take over device', message, action: 'Take over', danger: false });
    if (goOn && inTheWay) onTakeOver(inTheWay);
  });

  // Must come before the next case, or a person who may only watch would be offered the key.
  if (watchOnly) {
    return (
      <Txt testID="device-holder" variant="caption" tone="muted">
        {inTheWay ? `${who} is using it. ${WATCH_ONLY_WORDS}` : WATCH_ONLY_WORDS}
      </Txt>
    );
  }
  if (inTheWay) {
    return (
      <View testID="device-holder" style={styles.row}>
        <Txt variant="caption" tone="warning" style={styles.words}>
          {`${who} is using ${device}. You can watch.`}
        </Txt>
        <Key testID="device-take-over" label="Take over" size="sm" onPress={takeOver} />
      </View>
    );
  }
  // Nobody is in the way here, so a holder, if there is one, is the person or their agent. Only
  // the agent is worth a line.
  if (!holder?.agent) return null;
  return (
    <Txt testID="device-holder" variant="caption" tone="accent">
      {`${holderLabel(holder)} is driving this device. It waits while you touch or type.`}
    </Txt>
  );
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', gap: SPACE.sm },
  words: { flex: 1 },
});
