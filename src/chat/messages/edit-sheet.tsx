import { useRef, useState } from 'react';
import type { TextInput } from 'react-native';
import { StyleSheet } from 'react-native';

import { clearDraft, DRAFT_KEYS, draftOf, fillDraft } from '@/common/drafts/drafts';
import { useUpdateMessage } from '@/data/chat/changes';
import { MESSAGE_MAX_LENGTH } from '@/data/chat/limits';
import type { ChatMessage } from '@/data/chat/records';
import { ErrorNotice, toastFailure } from '@/ui/components/errors';
import { Key } from '@/ui/components/key';
import { WritingSheet } from '@/ui/components/sheet';
import { TextBox } from '@/ui/components/text-box';
import { useOnce } from '@/ui/hooks/use-once';

interface EditSheetProps {
  message: ChatMessage;
  open?: boolean;
  onClose: () => void;
}

/** Made anew for each opening. */
export function EditSheet({ message, open = true, onClose }: EditSheetProps) {
  const input = useRef<TextInput>(null);
  // Words that were on their way when the sheet was closed, until the hub has them.
  const unsaved = DRAFT_KEYS.chatEdit(message.id);
  const [text, setText] = useState(() => draftOf(unsaved).text || message.body);
  const update = useUpdateMessage(message.channel_id);

  const [save, saving] = useOnce(async () => {
    try {
      // The callback dies with this sheet: a late answer must not close that of another message.
      await update.mutateAsync({ id: message.id, body: text.trim() }, { onSuccess: onClose });
      clearDraft(unsaved);
    } catch (error) {
      if (draftOf(unsaved).text) toastFailure('Not saved', error);
    }
  });

  function close() {
    fillDraft(unsaved, saving ? text : '');
    onClose();
  }

  return (
    <WritingSheet
      testID="edit-sheet"
      open={open}
      onClose={close}
      onShown={() => input.current?.focus()}
      title="Edit message"
      action={
        <Key
          testID="edit-save"
          label="Save"
          kind="primary"
          size="sm"
          disabled={text.trim() === '' || text === message.body}
          busy={saving}
          onPress={save}
        />
      }
    >
      <ErrorNotice error={update.error} />
      <TextBox
        ref={input}
        testID="edit-input"
        accessibilityLabel="Message"
        multiline
        maxLength={Math.max(MESSAGE_MAX_LENGTH, text.length)}
        value={text}
        onChangeText={setText}
        style={styles.input}
      />
    </WritingSheet>
  );
}

const styles = StyleSheet.create({
  input: { maxHeight: 280 },
});
