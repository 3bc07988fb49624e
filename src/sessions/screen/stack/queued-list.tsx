import { useQueryClient } from '@tanstack/react-query';
import { ScrollView, StyleSheet, View } from 'react-native';

import { clearDraft, DRAFT_KEYS } from '@/common/drafts/drafts';
import { steerQueued } from '@/core/hub/queue/send-queued';
import { useThreadQueue } from '@/core/hub/queue/thread-queue';
import { queueStopped, waitingMessages } from '@/core/session/send-queue';
import { toastError } from '@/ui/components/feedback/errors';
import { Key } from '@/ui/components/keys/key';
import { Caps } from '@/ui/components/text/txt';
import { SPACE } from '@/ui/theme/tokens';

import { QueuedRow } from './queued-row';

/** A longer queue scrolls, and leaves room for the conversation. */
const TALLEST = 190;

/** The messages that wait on the phone for their turn. */
export function QueuedList({ threadId, canSteer }: { threadId: string; canSteer: boolean }) {
  const { queue, beginEdit, endEdit, remove, release, retry, resume } = useThreadQueue(threadId);
  const steer = useSteerQueued(threadId);
  const waiting = waitingMessages(queue);
  const stopped = queueStopped(queue);
  if (waiting.length === 0) return null;
  return (
    <View testID="queued-list" style={[styles.rows, styles.shrinks]}>
      <View style={styles.heading}>
        <Caps style={styles.words}>{headingOf(waiting.length, stopped)}</Caps>
        {stopped && (
          <Key
            testID="queue-resume"
            label={waiting.length === 1 ? 'Send it' : 'Send them'}
            kind="ghost"
            size="sm"
            onPress={() => orToast(resume)}
          />
        )}
      </View>
      <ScrollView keyboardShouldPersistTaps="handled" style={styles.list} contentContainerStyle={styles.rows}>
        {waiting.map((item) => (
          <QueuedRow
            key={item.id}
            item={item}
            onBegin={() => orToast(() => beginEdit(item.id))}
            onEdit={(text) =>
              orToast(() => {
                endEdit(item.id, text);
                clearDraft(DRAFT_KEYS.queued(item.id));
              })
            }
            onRemove={() => orToast(() => remove(item.id))}
            onRelease={() => orToast(() => release(item.id))}
            onRetry={retry}
            onSteer={canSteer ? () => steer(item.id) : undefined}
          />
        ))}
      </ScrollView>
    </View>
  );
}

/** On a full phone the change fails, and the queue stays as it is. */
function orToast(change: () => void) {
  try {
    change();
  } catch (error) {
    toastError(error);
  }
}

function headingOf(count: number, stopped: boolean): string {
  if (stopped) return 'Stopped: not sent';
  return count === 1 ? 'Queued · sent when this turn ends' : `${count} queued · sent one per turn`;
}

export function useSteerQueued(threadId: string) {
  const client = useQueryClient();
  return (id: string) => steerQueued(client, threadId, id);
}

const styles = StyleSheet.create({
  heading: { flexDirection: 'row', alignItems: 'center', paddingLeft: SPACE.sm },
  words: { flex: 1 },
  list: { maxHeight: TALLEST },
  rows: { gap: SPACE.xs },
  shrinks: { flexShrink: 1e3, maxHeight: '100%' },
});
