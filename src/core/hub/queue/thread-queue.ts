// The messages that wait on the phone for one session, oldest first, and everything that can happen to them.
import type { QueryClient } from '@tanstack/react-query';
import { useQueryClient } from '@tanstack/react-query';
import { useCallback, useMemo, useSyncExternalStore } from 'react';

import type { ApiError } from '@/core/hub/client/api-error';
import { threadKeys } from '@/core/hub/threads/queries';
import type { LogEvent, ThreadLog } from '@/core/session/log-event';
import { takeQuotes } from '@/core/session/pending-quotes';
import { forgetCommentsIn } from '@/core/session/review-comments';
import type { QueuedMessage, Went } from '@/core/session/send-queue';
import { nextToSend, queued, resumeAfterStop, settledSteers } from '@/core/session/send-queue';
import type { Thread } from '@/core/session/thread';

import { cachedQueues, isQueueKey } from './kept-queues';

type Sent = Pick<QueuedMessage, 'attachments' | 'after' | 'files' | 'picks' | 'shown'>;

const NONE: QueuedMessage[] = [];

export const queueOf = (client: QueryClient, session: string) =>
  client.getQueryData<QueuedMessage[]>(threadKeys.queue(session)) ?? NONE;

const forShowing = (text: string, { files = [], picks = [], shown = text }: Sent) => ({
  ...(files.length > 0 && { files }),
  ...(picks.length > 0 && { picks }),
  ...(shown !== text && { shown }),
});

/** Without a clear refusal from the hub the item may have arrived, and `after` stays as it was when it went. */
const afterFailure = ({ after }: QueuedMessage, { status }: ApiError): Partial<QueuedMessage> =>
  status >= 400 && status < 500 ? { sending: false, after } : { sending: false };

/** Every operation reads and writes the queue as it is at that moment, in one step. */
export function threadQueue(client: QueryClient, session: string) {
  const key = threadKeys.queue(session);
  const write = (queue: QueuedMessage[]) => void client.setQueryData<QueuedMessage[]>(key, queue);

  /** Only a new message makes a queue: an answer that comes after the cache was emptied finds nothing to change. */
  function change(edit: (queue: QueuedMessage[]) => QueuedMessage[]) {
    const queue = queueOf(client, session);
    const edited = queue.length > 0 ? edit(queue) : queue;
    if (edited !== queue) write(edited);
  }
  const update = (id: string, fields: Partial<QueuedMessage>) =>
    change((queue) => queue.map((item) => (item.id === id ? { ...item, ...fields } : item)));
  const find = (id: string) => queueOf(client, session).find((item) => item.id === id);

  const make = (text: string, attachments?: string[]) => queued(text, attachments, takeQuotes(session));
  const append = (item: QueuedMessage) => {
    write([...queueOf(client, session), item]);
    return item;
  };

  /** The session's last event, as far as the phone knows. */
  const lastSeq = () =>
    client.getQueryData<ThreadLog>(threadKeys.log(session))?.lastSeq ??
    client.getQueryData<Thread>(threadKeys.thread(session))?.last_seq;

  return {
    /** A new message lifts a stop. */
    add(text: string, attachments?: string[]): QueuedMessage {
      const item = make(text, attachments);
      write([...resumeAfterStop(queueOf(client, session)), item]);
      return item;
    },
    addSteer: (text: string, attachments?: string[], files?: QueuedMessage['files'], after?: number) =>
      append({ ...make(text, attachments), ...forShowing(text, { files }), after, steer: true, sending: true }),
    addSend: (text: string, { attachments, after, ...shown }: Sent = {}) =>
      append({ ...make(text, attachments), ...forShowing(text, shown), after, send: true, sending: true }),

    /** Marks an item as on its way; false when it is not the one that goes next. */
    take(id: string): boolean {
      const next = nextToSend(queueOf(client, session));
      if (next?.id !== id || next.sending || next.refused !== undefined) return false;
      update(id, { sending: true, after: next.after ?? lastSeq() });
      return true;
    },
    went: (id: string, went: Went) => update(id, { went }),
    takenAsSend: (id: string, seq: number) =>
      update(id, { send: true, sending: false, seq, stopped: undefined, steerRefused: undefined }),
    /** Takes the item as it was before it went. */
    refuse: (item: QueuedMessage, error: ApiError) =>
      update(item.id, { ...afterFailure(item, error), refused: error.message, refusedAt: lastSeq() }),
    /** Refused items may be tried again. */
    retry: () => change((queue) => queue.map((item) => (item.send ? item : { ...item, refused: undefined }))),

    /** Marks an item as on its way into the running turn, and gives it as it was. Screens call `steerQueued`. */
    takeToSteer(id: string): QueuedMessage | undefined {
      const item = find(id);
      const after = item?.after ?? lastSeq();
      if (!item || item.sending || after === undefined) return undefined;
      update(id, { sending: true, after, refused: undefined, steerRefused: undefined, held: undefined });
      return item;
    },
    refuseSteer: (item: QueuedMessage, error: ApiError) =>
      update(item.id, { ...afterFailure(item, error), steerRefused: error.message }),
    steerTaken: (id: string, seq: number) => update(id, { sending: false, seq }),

    takeToSendAgain(id: string): QueuedMessage | undefined {
      const item = find(id);
      if (!item?.send || item.sending) return undefined;
      update(id, { sending: true, again: true, refused: undefined, held: undefined });
      return find(id);
    },

    /** Drops what the session's log has taken. */
    settle: (seq: number, events?: LogEvent[]) =>
      change((queue) => {
        const settled = settledSteers(queue, seq, events);
        for (const { id, went } of queue) if (went && settled.includes(id)) forgetCommentsIn(session, went.text);
        return settled.length > 0 ? queue.filter(({ id }) => !settled.includes(id)) : queue;
      }),
    resume: () => change(resumeAfterStop),
    release: (id: string) => update(id, { held: undefined, steer: undefined }),
    edit: (id: string, text: string) => {
      const went = find(id)?.went;
      // Other words are another message, whatever became of the first.
      update(id, { text, ...(went && { went: { ...went, text } }) });
    },
    remove: (id: string) => change((queue) => queue.filter((item) => item.id !== id)),
  };
}

export function useThreadQueue(session: string) {
  const client = useQueryClient();
  // By hand, because effects depend on the operations.
  const operations = useMemo(() => threadQueue(client, session), [client, session]);
  return { queue: useQueueState((cache) => queueOf(cache, session)), ...operations };
}

/** The ids of the sessions that have something in their queue. */
export function useQueuedThreads(): string[] {
  const ids = useQueueState((client) =>
    Object.entries(cachedQueues(client))
      .filter(([, queue]) => queue.length > 0)
      .map(([session]) => session)
      .join(' '),
  );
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
