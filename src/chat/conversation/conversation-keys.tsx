// Renaming and leaving a group chat or a private channel.
import { StyleSheet, View } from 'react-native';

import { useKeptForm } from '@/common/drafts/kept-form';
import { KeptNote } from '@/common/drafts/kept-note';
import { useRenameChannel } from '@/data/chat/changes';
import { CHANNEL_NAME_MAX_LENGTH, GROUP_NAME_MAX_LENGTH, isGroupChat } from '@/data/chat/conversations';
import type { Channel } from '@/data/chat/records';
import { ErrorNotice } from '@/ui/components/feedback/errors';
import { showToast } from '@/ui/components/feedback/toasts';
import { TextBox } from '@/ui/components/fields/text-box';
import { Key } from '@/ui/components/keys/key';
import { useOnce } from '@/ui/hooks/use-once';
import { SPACE } from '@/ui/theme/tokens';

interface ConversationKeysProps {
  leaving: boolean;
  onRename: () => void;
  onLeave: () => void;
}

export const ConversationKeys = ({ leaving, onRename, onLeave }: ConversationKeysProps) => (
  <View style={styles.keys}>
    <Key testID="conversation-rename" label="Rename" icon="pencil" size="sm" onPress={onRename} />
    <Key
      testID="conversation-leave"
      label="Leave"
      icon="signOut"
      kind="danger"
      size="sm"
      busy={leaving}
      onPress={onLeave}
    />
  </View>
);

export function RenameForm({ channel, onClose }: { channel: Channel; onClose: () => void }) {
  const group = isGroupChat(channel);
  const now = { name: channel.name ?? '' };
  const kept = useKeptForm(`channel-name:${channel.id}`, now, { words: ['name'], edits: true });
  const name = kept.form.name.trim();
  const { mutateAsync, error } = useRenameChannel(channel.id);
  const [save, saving] = useOnce(() =>
    kept.send(
      () => mutateAsync(name),
      (_answer, isOpen) => {
        if (isOpen) onClose();
        showToast('Renamed');
      },
    ),
  );
  function cancel() {
    kept.change(now);
    onClose();
  }
  return (
    <>
      <ErrorNotice error={error} />
      <KeptNote kept={kept} />
      <TextBox
        testID="conversation-name"
        label={group ? 'Group name' : 'Channel name'}
        placeholder={group ? 'Called after its people when empty' : 'launch-plans'}
        maxLength={group ? GROUP_NAME_MAX_LENGTH : CHANNEL_NAME_MAX_LENGTH}
        autoFocus
        {...kept.box('name')}
      />
      <View style={[styles.keys, styles.end]}>
        <Key testID="conversation-name-cancel" label="Cancel" kind="quiet" size="sm" onPress={cancel} />
        <Key
          testID="conversation-name-save"
          label="Save"
          kind="primary"
          size="sm"
          busy={saving}
          disabled={kept.theirs !== undefined || (!group && name === '')}
          onPress={save}
        />
      </View>
    </>
  );
}

const styles = StyleSheet.create({
  keys: { flexDirection: 'row', gap: SPACE.sm },
  end: { justifyContent: 'flex-end' },
});
