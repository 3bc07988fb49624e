import { useQuery } from '@tanstack/react-query';
import type { ReactNode, RefObject } from 'react';
import { useEffect, useState } from 'react';
import { StyleSheet, View } from 'react-native';

import { isGone } from '@/core/hub/client/api-error';
import { useOlderEvents } from '@/core/hub/threads/log';
import { nextPromptsQuery } from '@/core/hub/threads/queries';
import type { ThreadLog } from '@/core/session/log/log-event';
import { endsTurn } from '@/core/session/log/steers';
import type { ThreadState } from '@/core/session/thread';
import { useLog } from '@/data/sessions/use-log';
import type { ConversationRow } from '@/sessions/rows/conversation-row';
import { rowHeight } from '@/sessions/rows/row-height';
import { RowView } from '@/sessions/rows/row-view';
import type { ConversationHandle } from '@/ui/components/conversation/conversation-list';
import { ConversationList } from '@/ui/components/conversation/conversation-list';
import { EmptyState } from '@/ui/components/feedback/empty-state';
import { errorText, toastError } from '@/ui/components/feedback/errors';
import { SkeletonRows } from '@/ui/components/feedback/skeleton';
import { Key } from '@/ui/components/keys/key';
import { useTapsHeldFor } from '@/ui/components/keys/tap-shield';
import { goBack } from '@/ui/components/pages/go-back';
import { useKeyboardUp } from '@/ui/components/pages/keyboard';
import { useOnce } from '@/ui/hooks/use-once';
import { useSettled } from '@/ui/hooks/use-settled';

import { JumpPill } from './jump-pill';
import { isLive, LiveTail } from './live-tail';
import { useConversation } from './use-conversation';
import { useRowWindow } from './use-row-window';

interface SessionLogProps {
  id: string;
  /** The number of the event to open at. */
  at?: number;
  state: ThreadState | undefined;
  /** The session is known, and with whom one talks in it. */
  ready: boolean;
  /** Why there is no session to show. */
  missing: Error | null;
  /** The session has a plan. Then the strip above the composer shows the to-dos, and the tail does not. */
  hasPlan: boolean;
  ref: RefObject<ConversationHandle | null>;
  /** Stands under the conversation. */
  children: ReactNode;
}

const NO_ROWS: ConversationRow[] = [];

const draw = (row: ConversationRow) => <RowView row={row} />;

const isReply = ({ kind }: ConversationRow) => kind === 'agent';
const hasOlderEvents = ({ hasOlder }: ThreadLog) => hasOlder;

export function SessionLog({ id, at = Infinity, state, ready, missing, hasPlan, ref, children }: SessionLogProps) {
  const { data, error } = useConversation(id, (all) => all.rows);
  const { mutateAsync: readOlder, isError: olderFailed } = useOlderEvents(id);
  // The place to open at may lie pages above the newest events. Until they are read there is nothing to show.
  const atBefore = useLog(id, ({ firstSeq, hasOlder }) => hasOlder && firstSeq > at && firstSeq);
  // What stands under the newest row would push it up if it came later.
  const { isFetched } = useQuery(nextPromptsQuery(id));
  // The keyboard of a search leaves as this screen comes, and would take the list along, away from the place to open at. One
  // that comes later is for the composer, and hides nothing.
  const [searching, setSearching] = useState(at !== Infinity);
  const keyboardUp = useKeyboardUp();
  if (searching && !keyboardUp) setSearching(false);
  const settled = useSettled(
    ready && !searching && (state !== 'idle' || isFetched),
    data !== undefined && (!atBefore || olderFailed),
  );
  const rows = settled ? data : undefined;
  // Not in the card itself, which comes anew whenever it is scrolled into sight.
  useTapsHeldFor(useConversation(id, (all) => all.ask).data ?? '');
  const live = useLog(id, (log) => isLive(log, state)) ?? false;
  const hasOlder = useLog(id, hasOlderEvents);
  const [loadOlder, loadingOlder] = useOnce(() => readOlder().catch(toastError));
  // An agent's helpers may have gone on for pages since it asked.
  const { data: question } = useConversation(id, (all) => all.question);
  const seeks = state === 'waiting' && !question;
  const askedBefore = useLog(id, ({ events, firstSeq }) => seeks && !events.some(endsTurn) && firstSeq);
  const soughtBefore = askedBefore || (!settled && atBefore);
  useEffect(() => {
    if (soughtBefore) readOlder().catch(toastError);
  }, [soughtBefore, readOlder]);
  const [atNewest, setAtNewest] = useState(at === Infinity);
  const { shown, widen } = useRowWindow(rows ?? NO_ROWS, atNewest);
  const tail = { view: <LiveTail id={id} state={state} withTodos={!hasPlan} />, becomes: isReply };
  const blank = missing !== null || !rows || (rows.length === 0 && !live);
  return (
    <ConversationList
      ref={ref}
      testID="conversation"
      rows={shown}
      openAt={at === Infinity ? undefined : shown.findLast(({ key }) => Number(key) <= at)?.key}
      draw={draw}
      height={rowHeight}
      tail={live ? tail : undefined}
      instead={blank && <NoRows missing={missing} read={rows !== undefined} failed={error !== null} />}
      onOlder={widen ?? (hasOlder ? loadOlder : undefined)}
      onAtNewest={setAtNewest}
      loadingOlder={loadingOlder}
      pill={<JumpPill live={live} onPress={() => ref.current?.toNewest(!live)} />}
    >
      {children}
    </ConversationList>
  );
}

interface NoRowsProps {
  missing: Error | null;
  read: boolean;
  failed: boolean;
}

/**
 * Stands in the place of the rows while there are none. If the log could not be read, the notice under the conversation
 * says so.
 */
function NoRows({ missing, read, failed }: NoRowsProps) {
  if (!missing && !read && !failed) return <SkeletonRows rows={5} />;
  return (
    <View style={styles.middle}>
      {isGone(missing) ? (
        <EmptyState
          icon="chat"
          title="This session is not here"
          body={errorText(missing)}
          action={<Key label="Back" onPress={goBack} />}
        />
      ) : missing || !read ? (
        <EmptyState icon="alert" title="The conversation could not be read" />
      ) : (
        <EmptyState icon="chat" title="Nothing said yet" body="Write to the agent below." />
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  middle: { flex: 1, justifyContent: 'center', overflow: 'hidden' },
});
