import { StyleSheet, View } from 'react-native';

import { clearDraft, DRAFT_KEYS, fillDraft, useDraft } from '@/common/drafts/drafts';
import { useDecideTimeOff } from '@/data/calendar/changes';
import type { TimeOff } from '@/data/calendar/records';
import { confirm } from '@/ui/components/feedback/confirm';
import { TextBox } from '@/ui/components/fields/text-box';
import { Key } from '@/ui/components/keys/key';
import { Badge } from '@/ui/components/marks/badge';
import { Txt } from '@/ui/components/text/txt';
import { SPACE } from '@/ui/theme/tokens';

import { useSettle } from './use-settle';

const STATUS_BADGES = {
  pending: { label: 'Waiting for approval', tone: 'warning' },
  approved: { label: 'Approved', tone: 'success' },
  declined: { label: 'Declined', tone: 'danger' },
  cancelled: { label: 'Cancelled', tone: 'neutral' },
} as const;

export function TimeOffChoices({ timeOff, onClose }: { timeOff: TimeOff; onClose: () => void }) {
  const { id, status, decision_note, can_decide, can_cancel } = timeOff;
  const noteKey = DRAFT_KEYS.timeOffAnswer(id);
  const { text: note } = useDraft(noteKey);
  const settle = useSettle(() => {
    clearDraft(noteKey);
    onClose();
  });
  const decide = useDecideTimeOff();
  const decides = (decision: 'decline' | 'approve' | 'cancel') => ({
    testID: `calendar-off-${decision}`,
    busy: decide.isPending && decide.variables.decision === decision,
    onPress: () => settle(decide, { id, decision, ...(decision !== 'cancel' && { note }) }),
  });
  async function cancel() {
    // Whoever was to be off would have to ask anew.
    const question = { title: 'Cancel this time off?', message: 'This cannot be undone.', action: 'Cancel time off' };
    if (status !== 'approved' || (await confirm(question))) decides('cancel').onPress();
  }
  return (
    <>
      <Badge {...STATUS_BADGES[status]} />
      {timeOff.note !== '' && <Txt>{timeOff.note}</Txt>}
      {decision_note !== '' && <Txt tone="muted">{`“${decision_note}”`}</Txt>}
      {can_decide && status === 'pending' && (
        <>
          <TextBox
            testID="calendar-off-note"
            placeholder="A note with your answer (optional)"
            value={note}
            onChangeText={(typed) => fillDraft(noteKey, typed)}
          />
          <View style={styles.keys}>
            <View style={styles.half}>
              <Key label="Decline" {...decides('decline')} />
            </View>
            <View style={styles.half}>
              <Key label="Approve" kind="primary" {...decides('approve')} />
            </View>
          </View>
        </>
      )}
      {can_cancel && status !== 'cancelled' && (
        <Key label="Cancel time off" kind="danger" wide {...decides('cancel')} onPress={cancel} />
      )}
    </>
  );
}

const styles = StyleSheet.create({
  keys: { flexDirection: 'row', gap: SPACE.sm },
  half: { flex: 1 },
});
