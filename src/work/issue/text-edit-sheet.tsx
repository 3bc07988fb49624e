import { useRef } from 'react';
import type { TextInput } from 'react-native';
import { StyleSheet } from 'react-native';

import { Key } from '@/ui/components/key';
import { Notice } from '@/ui/components/notice';
import { WritingSheet } from '@/ui/components/sheet';
import { TextBox } from '@/ui/components/text-box';
import { useFollowedValue } from '@/ui/hooks/use-followed-value';
import { useKept } from '@/ui/hooks/use-kept';

export interface TextEditSheetProps {
  open: boolean;
  onClose: () => void;
  title: string;
  /** The text to start from. The box follows it until the person has typed. */
  value: string;
  multiline?: boolean;
  placeholder?: string;
  hint?: string;
  /** Why the text cannot be saved, if it cannot. */
  check?: (text: string) => string | undefined;
  /** Gets the text as typed. The sheet does not wait for it. */
  onSave: (text: string) => void;
}

/** Edits one text, afresh at each opening. */
export function TextEditSheet(props: TextEditSheetProps) {
  const { opening } = useKept(props.open || null);
  return <Opening key={opening} {...props} />;
}

function Opening({
  open,
  onClose,
  title,
  value,
  multiline = false,
  placeholder,
  hint,
  check,
  onSave,
}: TextEditSheetProps) {
  const box = useRef<TextInput>(null);
  const [text, setText] = useFollowedValue(value);
  const problem = check?.(text);

  function save() {
    onSave(text);
    onClose();
  }

  return (
    <WritingSheet
      testID="text-edit-sheet"
      title={title}
      open={open}
      onClose={onClose}
      onShown={() => box.current?.focus()}
      action={<Key testID="text-edit-save" label="Save" kind="primary" size="sm" disabled={!!problem} onPress={save} />}
    >
      <TextBox
        ref={box}
        testID="text-edit-input"
        accessibilityLabel={title}
        multiline={multiline}
        grows={multiline}
        placeholder={placeholder}
        hint={hint}
        value={text}
        onChangeText={setText}
        style={multiline && styles.long}
      />
      {!!problem && text.trim() !== '' && <Notice tone="warning" message={problem} />}
    </WritingSheet>
  );
}

const styles = StyleSheet.create({
  long: { minHeight: 220, maxHeight: 360 },
});
