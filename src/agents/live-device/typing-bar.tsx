import { useState } from 'react';
import { StyleSheet, View } from 'react-native';

import { hideKeyboard } from '@/platform/typing';
import { TextBox } from '@/ui/components/fields/text-box';
import type { IconKeyProps } from '@/ui/components/keys/icon-key';
import { IconKey } from '@/ui/components/keys/icon-key';
import { HIT, SPACE } from '@/ui/theme/tokens';

interface TypingBarProps {
  /** Whether the bar is in sight. What was typed stays while it is not. */
  shown: boolean;
  device?: string;
  /** Without a connection the text would be lost, so the key to send is off. */
  connected: boolean;
  /** Words that the device did not take. They come back into the box. */
  refused?: { text: string };
  onWords: (text: string) => void;
  onKey: (character: '\n' | '\b') => void;
  onClose: () => void;
}

export function TypingBar({ shown, device, connected, refused, onWords, onKey, onClose }: TypingBarProps) {
  const [text, setText] = useState('');
  const [takenBack, setTakenBack] = useState(refused);
  if (refused && refused !== takenBack) {
    setTakenBack(refused);
    setText(refused.text + text);
  }
  const ready = connected && text !== '';

  function send() {
    if (!ready) return;
    onWords(text);
    setText('');
  }

  function close() {
    hideKeyboard();
    onClose();
  }

  if (!shown) return null;
  return (
    <View testID="device-type-bar" style={styles.bar}>
      <View style={styles.box}>
        <TextBox
          testID="device-type"
          placeholder={`Type on ${device || 'the device'}`}
          value={text}
          onChangeText={setText}
          autoFocus
          autoCapitalize="none"
          autoCorrect={false}
          returnKeyType="send"
          submitBehavior="submit"
          // A browser knows only this older property.
          blurOnSubmit={false}
          onSubmitEditing={send}
          style={styles.text}
        />
      </View>
      <SmallKey testID="device-type-return" icon="enter" label="Return" onPress={() => onKey('\n')} />
      <SmallKey testID="device-type-delete" icon="arrowLeft" label="Delete" onPress={() => onKey('\b')} />
      <SmallKey testID="device-type-close" icon="close" label="Stop typing" onPress={close} />
      <SmallKey
        testID="device-type-send"
        icon="send"
        label="Send to the device"
        kind="primary"
        disabled={!ready}
        onPress={send}
      />
    </View>
  );
}

const SmallKey = (key: IconKeyProps) => <IconKey kind="glass" size={36} {...key} />;

const styles = StyleSheet.create({
  bar: { flexDirection: 'row', alignItems: 'center', gap: SPACE.xs },
  box: { flex: 1 },
  text: { minHeight: HIT },
});
