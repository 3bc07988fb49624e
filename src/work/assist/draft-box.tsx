import { fillDraft, useDraftFact } from '@/common/drafts/drafts';
import { GROWS_WITH_TEXT } from '@/platform/typing';
import type { TextBoxProps } from '@/ui/components/fields/text-box';
import { TextBox } from '@/ui/components/fields/text-box';

/** A text box for a draft. A letter draws only this box. */
export function DraftBox({ draftKey, style, ...box }: Omit<TextBoxProps, 'value'> & { draftKey: string }) {
  const text = useDraftFact(draftKey, (draft) => draft.text);
  return (
    <TextBox
      {...box}
      multiline
      value={text}
      onChangeText={(next) => fillDraft(draftKey, next)}
      style={[GROWS_WITH_TEXT, style]}
    />
  );
}
