import { useQuery } from '@tanstack/react-query';
import { StyleSheet, View } from 'react-native';

import { DRAFT_KEYS, fillDraft, useDraft } from '@/common/drafts/drafts';
import { sendDraft } from '@/common/drafts/send-draft';
import { whenArrived } from '@/core/hub/changes/posts';
import { isRefusal, reworded } from '@/core/hub/client/api-error';
import { useQuickAdd } from '@/data/calendar/changes';
import { quickPreviewQuery } from '@/data/calendar/queries';
import type { QuickAdd as QuickAddAnswer } from '@/data/calendar/records';
import { toastError } from '@/ui/components/feedback/errors';
import { showToast } from '@/ui/components/feedback/toasts';
import { TextBox } from '@/ui/components/fields/text-box';
import { Badge } from '@/ui/components/marks/badge';
import { Wrap } from '@/ui/components/pages/wrap';
import { useDebounced } from '@/ui/hooks/use-debounced';
import { useFocused } from '@/ui/hooks/use-on-screen';
import { useOnce } from '@/ui/hooks/use-once';
import { SPACE } from '@/ui/theme/tokens';

const PREVIEW_AFTER_MS = 250;

const TYPED = DRAFT_KEYS.quickEvent();

/** Only the hub knows which day the words mean, so the app may not find out whether they arrived. */
const tellFailure = (error: Error) =>
  toastError(
    isRefusal(error) ? error : reworded(error, 'No answer came. Look whether it was added before you try again.'),
  );

function tellAdded({ time_off, draft }: QuickAddAnswer) {
  const offWords = time_off?.status === 'pending' ? 'Waiting for approval' : 'Time off added';
  showToast(`${time_off ? offWords : 'Added'}: ${draft.title}`, 'success');
}

export function QuickAdd({ zone }: { zone: string }) {
  const { text } = useDraft(TYPED);
  const words = useDebounced(text, PREVIEW_AFTER_MS);
  const preview = useQuery({ ...quickPreviewQuery(words, zone), subscribed: useFocused() }).data;
  const draft = text.trim().length > 1 && words.trim().length > 1 ? preview?.draft : undefined;

  const { mutateAsync } = useQuickAdd();
  const [add] = useOnce(() =>
    sendDraft(TYPED, (words) =>
      mutateAsync({ text: words.text, zone }).then(tellAdded, (error: Error) => {
        tellFailure(error);
        whenArrived(error, tellAdded);
        throw error;
      }),
    ),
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
