import { useRef } from 'react';
import { StyleSheet } from 'react-native';

import { useKeptForm } from '@/common/drafts/kept-form';
import { KeptNote } from '@/common/drafts/kept-note';
import type { IssueRecord } from '@/data/issues/records';
import type { TextFieldHandle } from '@/platform/text-field-props';
import { Notice } from '@/ui/components/feedback/notice';
import { TextBox } from '@/ui/components/fields/text-box';
import type { Opened } from '@/ui/components/sheets/opened-anew';
import { openedAnew } from '@/ui/components/sheets/opened-anew';
import { WritingSheet } from '@/ui/components/sheets/sheet';
import { FormKey } from '@/work/form-key';

interface TextEditProps {
  title: string;
  /** The text as it is by now. The box follows it until the person has typed. */
  value: string;
  /** Under this key the words are kept until the hub has them. */
  draftKey: string;
  multiline?: boolean;
  placeholder?: string;
  /** Why the text cannot be saved, if it cannot. */
  check?: (text: string) => string | undefined;
  field: 'title' | 'description';
  /** Called with the typed text, and a check of what the hub has by then. The sheet closes without waiting for the hub. */
  onSave: (text: string, check: (now: IssueRecord) => void) => Promise<unknown>;
}

/** Edits one text. */
export const TextEditSheet = openedAnew(Form);

function Form({ value, draftKey, multiline, placeholder, check, onSave, ...props }: Opened<TextEditProps>) {
  const { field, ...sheet } = props;
  const box = useRef<TextFieldHandle>(null);
  const kept = useKeptForm(draftKey, { text: value }, { words: ['text'], edits: true });
  const { text } = kept.form;
  const problem = check?.(text);
  const blocked = !!problem || kept.theirs !== undefined;

  function save() {
    const check = (now: IssueRecord) => kept.checkLatest({ text: now[field] });
    // The page tells a failure.
    kept
      .send(
        () => onSave(text, check),
        () => {},
      )
      .catch(() => {});
    sheet.onClose();
  }

  return (
    <WritingSheet
      {...sheet}
      testID="text-edit-sheet"
      // The note that asks may come above what is in sight. "Save" rests until it is answered.
      subtitle={kept.theirs === undefined ? undefined : 'Changed meanwhile: choose first'}
      onShown={() => box.current?.focus()}
      action={<FormKey testID="text-edit-save" label="Save" disabled={blocked} onPress={save} />}
    >
      <KeptNote kept={kept} />
      <TextBox
        ref={box}
        testID="text-edit-input"
        accessibilityLabel={sheet.title}
        grows
        submitBehavior={multiline ? undefined : 'blurAndSubmit'}
        placeholder={placeholder}
        {...kept.box('text', (typed) => ({ text: multiline ? typed : typed.replaceAll('\n', ' ') }))}
        style={multiline && styles.long}
      />
      {!!problem && text.trim() !== '' && <Notice tone="warning" message={problem} />}
    </WritingSheet>
  );
}

const styles = StyleSheet.create({
  long: { minHeight: 220, maxHeight: 360 },
});
