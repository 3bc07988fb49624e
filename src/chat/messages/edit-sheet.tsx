import { useRef } from 'react';
import { StyleSheet } from 'react-native';

import { DRAFT_KEYS } from '@/common/drafts/drafts';
import { useKeptForm } from '@/common/drafts/kept-form';
import { KeptNote } from '@/common/drafts/kept-note';
import { useUpdateMessage } from '@/data/chat/changes';
import { surplusOf } from '@/data/chat/limits';
import type { ChatMessage } from '@/data/chat/records';
import type { TextFieldHandle } from '@/platform/text-field-props';
import { ErrorNotice } from '@/ui/components/feedback/errors';
import { TextBox } from '@/ui/components/fields/text-box';
import { Key } from '@/ui/components/keys/key';
import type { Opened } from '@/ui/components/sheets/opened-anew';
import { openedAnew } from '@/ui/components/sheets/opened-anew';
import { WritingSheet } from '@/ui/components/sheets/sheet';
import { Line } from '@/ui/components/text/line';
import { useOnce } from '@/ui/hooks/use-once';

interface EditSheetProps {
  message: ChatMessage;
  open: boolean;
  onClose: () => void;
}

export const EditSheet = openedAnew(Form);

function Form({ message, ...sheet }: Opened<EditSheetProps>) {
  const input = useRef<TextFieldHandle>(null);
  const kept = useKeptForm(DRAFT_KEYS.chatEdit(message.id), { text: message.body }, { words: ['text'], edits: true });
  const { text } = kept.form;
  const surplus = surplusOf(text);
  const update = useUpdateMessage();

  const [save, saving] = useOnce(() =>
    kept.send(
      () => update.mutateAsync({ id: message.id, body: text.trim() }),
      // A late answer must not close the sheet of another message.
      (_answer, isOpen) => isOpen && sheet.onClose(),
    ),
  );

  return (
    <WritingSheet
      {...sheet}
      testID="edit-sheet"
      onShown={() => input.current?.focus()}
      title="Edit message"
      action={
        <Key
          testID="edit-save"
          label="Save"
          kind="primary"
          size="sm"
          disabled={text.trim() === '' || surplus !== '' || text === message.body || kept.theirs !== undefined}
          busy={saving}
          onPress={save}
        />
      }
    >
      <KeptNote kept={kept} />
      <ErrorNotice error={update.error} />
      <TextBox
        ref={input}
        testID="edit-input"
        accessibilityLabel="Message"
        multiline
        {...kept.box('text')}
        style={styles.input}
      />
      <Line variant="caption" tone="danger" text={surplus} />
    </WritingSheet>
  );
}

const styles = StyleSheet.create({
  input: { maxHeight: 280 },
});
