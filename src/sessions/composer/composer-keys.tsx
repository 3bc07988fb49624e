import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';

import { KEEPS_FOCUS } from '@/platform/typing';
import { IconKey } from '@/ui/components/keys/icon-key';
import type { IconName } from '@/ui/components/marks/icon-paths';
import { useOnce } from '@/ui/hooks/use-once';
import { SPACE } from '@/ui/theme/tokens';

export type ComposerAction = 'Send' | 'Steer' | 'Queue' | 'Start';

export const ACTIONS: Record<ComposerAction, { placeholder: string; icon: IconName }> = {
  Send: { placeholder: 'Message the agent…', icon: 'send' },
  Steer: { placeholder: 'Steer the agent while it works…', icon: 'forward' },
  Queue: { placeholder: 'Queue a message for after this turn…', icon: 'list' },
  Start: { placeholder: 'What should the agent do?', icon: 'play' },
};

const KEY = 36;

interface ComposerKeysProps {
  action: ComposerAction;
  hint?: ReactNode;
  accessories?: ReactNode;
  attaching: boolean;
  sending: boolean;
  onAttach?: () => void;
  onSend?: () => void;
  onStop?: () => void;
  testID: string;
}

export function ComposerKeys(props: ComposerKeysProps) {
  const { action, hint, accessories, attaching, sending, onAttach, onSend, onStop, testID } = props;
  const [stop, stopping] = useOnce(() => onStop?.());
  return (
    <View {...KEEPS_FOCUS} style={styles.keys}>
      <IconKey
        testID={`${testID}-attach`}
        icon={attaching ? 'close' : 'plus'}
        label={attaching ? 'Close attach' : 'Attach files'}
        expanded={attaching}
        size={KEY}
        disabled={!onAttach}
        onPress={onAttach}
      />
      {accessories}
      <View style={styles.hint}>{hint}</View>
      {onStop && (
        <IconKey
          testID={`${testID}-stop`}
          icon="stop"
          label="Stop the agent"
          kind="danger"
          size={KEY}
          haptic="medium"
          busy={stopping}
          onPress={stop}
        />
      )}
      <View style={styles.send}>
        <IconKey
          testID={`${testID}-send`}
          icon={ACTIONS[action].icon}
          label={action}
          kind="primary"
          size={KEY}
          haptic="none"
          busy={sending}
          disabled={!onSend && !sending}
          onPress={onSend}
        />
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  keys: { flexDirection: 'row', alignItems: 'center', gap: SPACE.xxs },
  hint: { flex: 1, paddingHorizontal: SPACE.xs },
  // The stop key's touch area must not reach into this one's.
  send: { marginLeft: SPACE.sm - SPACE.xxs },
});
