// Renaming and leaving a group chat or a private channel.
import { StyleSheet, View } from 'react-native';

import type { KeptForm } from '@/common/drafts/kept-form';
import { KeptNote } from '@/common/drafts/kept-note';
import { CHANNEL_NAME_MAX_LENGTH, GROUP_NAME_MAX_LENGTH } from '@/data/chat/conversations';
import { Key } from '@/ui/components/key';
import { TextBox } from '@/ui/components/text-box';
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

interface RenameFormProps {
  group: boolean;
  kept: KeptForm<{ name: string }>;
  saving: boolean;
  onCancel: () => void;
  onSave: (name: string) => void;
}

export const RenameForm = ({ group, kept, saving, onCancel, onSave }: RenameFormProps) => (
  <>
    <KeptNote kept={kept} />
    <TextBox
      testID="conversation-name"
      label={group ? 'Group name' : 'Channel name'}
      placeholder={group ? 'Called after its people when empty' : 'launch-plans'}
      maxLength={group ? GROUP_NAME_MAX_LENGTH : CHANNEL_NAME_MAX_LENGTH}
      autoFocus
      value={kept.form.name}
      onChangeText={(name) => kept.change({ name })}
    />
    <View style={[styles.keys, styles.end]}>
      <Key testID="conversation-name-cancel" label="Cancel" kind="quiet" size="sm" onPress={onCancel} />
      <Key
        testID="conversation-name-save"
        label="Save"
        kind="primary"
        size="sm"
        busy={saving}
        disabled={!!kept.theirs || (!group && kept.form.name.trim() === '')}
        onPress={() => onSave(kept.form.name.trim())}
      />
    </View>
  </>
);

const styles = StyleSheet.create({
  keys: { flexDirection: 'row', gap: SPACE.sm },
  end: { justifyContent: 'flex-end' },
});
