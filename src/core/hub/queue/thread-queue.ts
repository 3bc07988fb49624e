// The messages that wait on the phone for one session, oldest first, and everything that can happen to them.
import type { QueryClient } from '@tanstack/react-query';
import { useQueryClient } from '@tanstack/react-query';
import { useCallback, useMemo, useSyncExternalStore } from 'react';

import type { Post } from '@/core/hub/changes/posts';
import { inDoubtAt } from '@/core/hub/changes/posts';
import { isLastWord, isRefusal } from '@/core/hub/client/api-error';
import { myId } from '@/core/hub/people/use-my-id';
import { messagesTo, newestKnown } from '@/core/hub/threads/arrivals';
import { threadKeys } from '@/core/hub/threads/queries';
import type { LogEvent } from '@/core/session/log/log-event';
import { restoreQuotes, takeQuotes } from '@/core/session/pending/pending-quotes';
import type { QueuedMessage } from '@/core/session/send-queue';
import { countTwin, nextToSend, queued, resumeAfterStop, sameWords, withoutArrived } from '@/core/session/send-queue';

import { cachedQueues, isQueueKey, writeAhead } from './kept-queues';

const NONE: QueuedMessage[] = [];

export const queueOf = (client: QueryClient, session: string) =>
  client.getQueryData<QueuedMessage[]>(threadKeys.queue(session)) ?? NONE;

const NEVER_WENT = { after: undefined, twins: undefined, went: undefined };
const NOT_REFUSED = { refused: undefined, refusedAt: undefined };

/** A message that may have arrived at some time keeps the marks by which it is looked for. */
const afterFailure = ({ went }: QueuedMessage, error: Error): Partial<QueuedMessage> => ({
  sending: false,
  ...(isRefusal(error) && !went && NEVER_WENT),
});

/**
 * Every operation reads and writes the queue in one step. What a person does throws when the phone cannot keep it, and
 * then changes nothing. What has become of a message is noted in any case.
 */
export function threadQueue(client: QueryClient, session: string) {
  const note = (queue: QueuedMessage[]): void => void client.setQueryData(threadKeys.queue(session), queue);
  function keep(queue: QueuedMessage[]) {
    writeAhead(client, session, queue);
    note(queue);
  }

  /** Only a new message makes a queue: an answer that comes after the cache was emptied finds nothing to change. */
  function change(edit: (queue: QueuedMessage[]) => QueuedMessage[], write = note) {
    const queue = queueOf(client, session);
    const edited = queue.length > 0 ? edit(queue) : queue;
    if (edited !== queue) write(edited);
  }
  const update = (id: string, fields: Partial<QueuedMessage>, write = note) =>
    change((queue) => queue.map((item) => (item.id === id ? { ...item, ...fields } : item)), write);
  const find = (id: string) => queueOf(client, session).find((item) => item.id === id);
  const drop = (id: string, write = note) => change((queue) => queue.filter((item) => item.id !== id), write);
  const countTaken = (id: string, seq: number) => change((queue) => countTwin(queue, find(id), seq));

  /** Marks an item as on its way. What cannot be marked stays here: after a restart it would go twice. */
  function begin(id: string, fields: Partial<QueuedMessage>, whyNot: 'refused' | 'steerRefused'): boolean {
    try {
      update(id, { ...fields, sending: true }, keep);
      return true;
    } catch (error) {
      update(id, { [whyNot]: (error as Error).message });
      return false;
    }
  }

  return {
    /**
     * A new message lifts a stop. If the same words went already and nobody knows whether they have arrived, the queue
     * looks for them before they go.
     */
    add(text: string, attachments: string[] = []): QueuedMessage {
      const quotes = takeQuotes(session);
      const isThis = ({ record }: Post) => sameWords(JSON.parse(record.words), { text, attachments });
      const unsure = inDoubtAt(messagesTo(session)).find(isThis);
      const marks = unsure && { after: unsure.record.before as number, went: { sender: myId(client) } };
      const item = { ...queued(text, attachments, quotes), ...marks };
      try {
        keep([...resumeAfterStop(queueOf(client, session)), item]);
      } catch (error) {
        restoreQuotes(session, quotes);
        throw error;
      }
      unsure?.handOver();
      return item;
    },

    /** Marks an item as on its way; false when it may not go, or not yet. */
    take(id: string): boolean {
      const next = nextToSend(queueOf(client, session));
      if (next?.id !== id || next.sending || next.refused !== undefined) return false;
      return begin(id, { after: next.after ?? newestKnown(client, session) }, 'refused');
    },
    went: (id: string) => update(id, { went: { sender: myId(client) } }),
    takenAsSend(id: string, seq: number) {
      countTaken(id, seq);
      update(id, { send: true, sending: false, seq, stopped: undefined, steerRefused: undefined });
    },
    /** Takes the item as it was before it went. */
    refuse: (item: QueuedMessage, error: Error) =>
      update(item.id, {
        ...afterFailure(item, error),
        refused: error.message,
        refusedAt: isLastWord(error) ? newestKnown(client, session) : undefined,
      }),
    /** Refused items may be tried again. */
    retry: () => change((queue) => queue.map((item) => (item.send ? item : { ...item, ...NOT_REFUSED }))),

    /** Marks an item as on its way into the running turn, and gives it as it was. Screens call `steerQueued`. */
    takeToSteer(id: string): QueuedMessage | undefined {
      const item = find(id);
      const after = item?.after ?? newestKnown(client, session);
      if (!item || item.sending || after === undefined) return undefined;
      const fields = { after, ...NOT_REFUSED, steerRefused: undefined, held: undefined };
      return begin(id, fields, 'steerRefused') ? item : undefined;
    },
    takenAsSteer(id: string, seq: number) {
      countTaken(id, seq);
      drop(id);
    },
    refuseSteer: (item: QueuedMessage, error: Error) =>
      update(item.id, { ...afterFailure(item, error), steerRefused: error.message }),

    /** Takes out the messages that the session's log holds by now. */
    settle: (seq: number, events: LogEvent[] = []) => change((queue) => withoutArrived(queue, seq, events)),
    resume: () => change(resumeAfterStop, keep),
    release: (id: string) => update(id, { held: undefined, steer: undefined }, keep),
    beginEdit: (id: string) => update(id, { editing: true }, keep),
    /** Without words the message is taken out. A second call does nothing. */
    endEdit(id: string, text: string) {
      const item = find(id);
      if (!item?.editing) return;
      if (text === '') return drop(id, keep);
      // With other words it is another message, and what became of the first one does not matter.
      const marks = item.text !== text && NEVER_WENT;
      update(id, { text, ...marks, ...NOT_REFUSED, steerRefused: undefined, editing: undefined }, keep);
    },
    remove: (id: string) => drop(id, keep),
  };
}

export function useThreadQueue(session: string) {
  const client = useQueryClient();
  // `useMemo` keeps the object's identity, as effects depend on it.
  const operations = useMemo(() => threadQueue(client, session), [client, session]);
  return { queue: useQueueState((cache) => queueOf(cache, session)), ...operations };
}

/** The ids of the sessions that have something in their queue. */
export function useQueuedThreads(): string[] {
  const ids = useQueueState((client) => Object.keys(cachedQueues(client)).join(' '));
  return ids === '' ? [] : ids.split(' ');
}

/** Read straight from the cache: a query of its own would fetch, and could put an old queue over a new one. */
function useQueueState<State>(read: (client: QueryClient) => State): State {
  const client = useQueryClient();
  const subscribe = useCallback(
    (changed: () => void) => client.getQueryCache().subscribe(({ query }) => isQueueKey(query.queryKey) && changed()),
    [client],
  );
  return useSyncExternalStore(subscribe, () => read(client));
}
