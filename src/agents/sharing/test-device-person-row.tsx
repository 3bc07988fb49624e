import { StyleSheet, View } from 'react-native';

import { LitIcon } from '@/agents/lit-icon';
import { endQuestion, holderLabel } from '@/agents/live-device/holder-words';
import type { DevicePerson } from '@/data/devices/records';
import { confirm } from '@/ui/components/feedback/confirm';
import { Key } from '@/ui/components/keys/key';
import { Txt } from '@/ui/components/text/txt';
import { useOnce } from '@/ui/hooks/use-once';
import { ICON, SPACE } from '@/ui/theme/tokens';

interface TestDevicePersonRowProps {
  person: DevicePerson;
  watching?: boolean;
  deviceName: string;
  onEnd: () => void;
  /** Of the key. */
  testID: string;
}

/** Somebody who uses or watches a test device, and the key that ends it. */
export function TestDevicePersonRow({ person, watching = false, deviceName, onEnd, testID }: TestDevicePersonRowProps) {
  const label = holderLabel(person);
  const [end] = useOnce(async () => {
    const { title, question } = endQuestion(label, deviceName, watching);
    if (await confirm({ title, message: question, action: 'End' })) onEnd();
  });
  return (
    <View style={styles.row}>
      <LitIcon name={watching ? 'monitor' : 'smartphone'} lit={!watching} size={ICON.sm} />
      <Txt variant="small" tone={watching ? 'muted' : 'text'} numberOfLines={3} style={styles.words}>
        {watching ? `${label} is watching` : `In use by ${label}`}
      </Txt>
      <Key
        testID={testID}
        label="End"
        accessibilityLabel={`End ${label}'s ${watching ? 'watching' : 'use'}`}
        kind={watching ? 'quiet' : 'danger'}
        size="sm"
        onPress={end}
      />
    </View>
  );
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', gap: SPACE.sm },
  words: { flex: 1 },
});
