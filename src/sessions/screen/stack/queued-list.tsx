import { useQueryClient } from '@tanstack/react-query';
import { ScrollView, StyleSheet, View } from 'react-native';

import { holdForEditing, steerQueued } from '@/core/hub/queue/send-queued';
import { useThreadQueue } from '@/core/hub/queue/thread-queue';
import { waitingMessages } from '@/core/session/send-queue';
import { Txt } from '@/ui/components/txt';
import { SPACE } from '@/ui/theme/tokens';

import { QueuedRow } from './queued-row';

/** A long queue scrolls, and leaves room for the conversation. */
const TALLEST = 190;

/** The messages that wait on the phone for their turn. */
export function QueuedList({ threadId, canSteer }: { threadId: string; canSteer: boolean }) {
  const client = useQueryClient();
  const { queue, edit, remove, release } = useThreadQueue(threadId);
  const steer = useSteerQueued(threadId);
  const waiting = waitingMessages(queue);
  if (waiting.length === 0) return null;
  return (
    <View testID="queued-list" style={[styles.rows, styles.shrinks]}>
      <Txt variant="caps" tone="faint" style={styles.heading}>
        {waiting.length === 1 ? 'Queued · sent when this turn ends' : `${waiting.length} queued · sent one per turn`}
      </Txt>
      <ScrollView keyboardShouldPersistTaps="handled" style={styles.list} contentContainerStyle={styles.rows}>
        {waiting.map((item) => (
          <QueuedRow
            key={item.id}
            item={item}
            hold={() => holdForEditing(client, threadId, item.id)}
            onEdit={(text) => edit(item.id, text)}
            onRemove={() => remove(item.id)}
            onRelease={() => release(item.id)}
            onSteer={canSteer ? () => steer(item.id) : undefined}
          />
        ))}
      </ScrollView>
    </View>
  );
}

export function useSteerQueued(threadId: string) {
  const client = useQueryClient();
  return (id: string) => steerQueued(client, threadId, id);
}

const styles = StyleSheet.create({
  heading: { paddingHorizontal: SPACE.sm },
  list: { maxHeight: TALLEST },
  rows: { gap: SPACE.xs },
  shrinks: { flexShrink: 1e3, maxHeight: '100%' },
});
