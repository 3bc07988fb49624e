import { useQuery } from '@tanstack/react-query';
import { StyleSheet, View } from 'react-native';

import { clearDraft, DRAFT_KEYS, draftOf, fillDraft, useDraft } from '@/common/drafts/drafts';
import { isRefusal, reworded } from '@/core/hub/client/api-error';
import { useQuickAdd } from '@/data/calendar/changes';
import { quickPreviewQuery } from '@/data/calendar/queries';
import { Badge } from '@/ui/components/badge';
import { toastError } from '@/ui/components/errors';
import { TextBox } from '@/ui/components/text-box';
import { showToast } from '@/ui/components/toasts';
import { Wrap } from '@/ui/components/wrap';
import { useDebounced } from '@/ui/hooks/use-debounced';
import { useFocused } from '@/ui/hooks/use-on-screen';
import { useOnce } from '@/ui/hooks/use-once';
import { SPACE } from '@/ui/theme/tokens';

const PREVIEW_AFTER_MS = 250;

const TYPED = DRAFT_KEYS.quickEvent();

/** Only the hub knows which day the words mean, so the app cannot tell whether they arrived. */
const tellFailure = (error: Error) =>
  toastError(
    isRefusal(error) ? error : reworded(error, 'No answer came. Look whether it was added before you try again.'),
  );

export function QuickAdd({ zone }: { zone: string }) {
  const { text } = useDraft(TYPED);
  const words = useDebounced(text, PREVIEW_AFTER_MS);
  const preview = useQuery({ ...quickPreviewQuery(words, zone), subscribed: useFocused() }).data;
  const draft = text.trim().length > 1 && words.trim().length > 1 ? preview?.draft : undefined;

  const { mutateAsync } = useQuickAdd();
  const [add] = useOnce(() =>
    mutateAsync({ text, zone }).then((added) => {
      if (draftOf(TYPED).text === text) clearDraft(TYPED);
      const offWords = added.time_off?.status === 'pending' ? 'Waiting for approval' : 'Time off added';
      showToast(`${added.time_off ? offWords : 'Added'}: ${added.draft.title}`, 'success');
    }, tellFailure),
  );

  return (
    <View style={styles.quick}>
      <TextBox
        testID="calendar-quick"
        label="Add in plain words"
        placeholder="standup every weekday 10:00"
        returnKeyType="done"
        value={text}
        onChangeText={(next) => fillDraft(TYPED, next)}
        onSubmitEditing={() => text.trim() !== '' && add()}
      />
      {draft && (
        <Wrap>
          {[draft.title, ...draft.parts].filter(Boolean).map((part, at) => (
            <Badge key={at} testID="calendar-quick-part" label={part} />
          ))}
        </Wrap>
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  quick: { gap: SPACE.sm, paddingHorizontal: SPACE.lg, paddingTop: SPACE.xs },
});
