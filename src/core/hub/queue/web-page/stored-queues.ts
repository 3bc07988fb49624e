// The queues as the platform's web page keeps them: in its storage, shared by its windows. The phone keeps a file instead.
import type { QueryClient } from '@tanstack/react-query';

import { cachedQueues, isQueueKey } from '@/core/hub/queue/kept-queues';
import { afterRestart, isQueued } from '@/core/hub/queue/queue-file';
import { threadKeys } from '@/core/hub/threads/queries';
import type { QueuedMessage } from '@/core/session/send-queue';
import { scopedKey, webStorage } from '@/platform/shown-account';

export const QUEUE_STORAGE_PREFIX = 'orvane.queue.';

const prefix = () => scopedKey(QUEUE_STORAGE_PREFIX);

/** A storage that is missing or refuses holds nothing. */
function withStorage<Result>(work: (storage: Storage) => Result): Result | undefined {
  try {
    const storage = webStorage();
    return storage && work(storage);
  } catch {
    return undefined;
  }
}

const storedSessions = () =>
  withStorage((storage) =>
    Array.from({ length: storage.length }, (_, place) => storage.key(place) ?? '')
      .filter((key) => key.startsWith(prefix()))
      .map((key) => key.slice(prefix().length)),
  ) ?? [];

export const storedQueue = (session: string) =>
  withStorage((storage) => {
    const queue: unknown = JSON.parse(storage.getItem(prefix() + session) ?? '');
    return Array.isArray(queue) ? queue.filter(isQueued) : undefined;
  });

const store = (session: string, queue: QueuedMessage[] = []) =>
  withStorage((storage) =>
    queue.length > 0
      ? storage.setItem(prefix() + session, JSON.stringify(queue))
      : storage.removeItem(prefix() + session),
  );

const restoredFor = new WeakMap<QueryClient, string>();

/** Call it once for each account that is shown. */
export function restoreQueues(client: QueryClient) {
  if (restoredFor.get(client) === prefix()) return;
  restoredFor.set(client, prefix());
  for (const session of storedSessions()) {
    const queue = storedQueue(session);
    if (queue) client.setQueryData(threadKeys.queue(session), queue);
    else store(session);
  }
}

/** Keeps the cache, the storage and the page's other windows alike. */
export function mirrorQueues(client: QueryClient) {
  restoreQueues(client);
  client.getQueryCache().subscribe(({ type, query: { queryKey, state } }) => {
    if (type === 'updated' && isQueueKey(queryKey)) store(String(queryKey[1]), state.data as QueuedMessage[]);
  });
  globalThis.addEventListener?.('storage', ({ key }) => {
    if (!key?.startsWith(prefix())) return;
    const session = key.slice(prefix().length);
    client.setQueryData(threadKeys.queue(session), storedQueue(session) ?? []);
  });
}

export const forgetQueues = () => storedSessions().forEach((session) => store(session));

/** For a page that is being left: a message on its way may arrive, so it must not be sent again without a press. */
export function holdUnfinished(client: QueryClient) {
  for (const [session, queue] of Object.entries(cachedQueues(client))) {
    if (queue.some(({ sending }) => sending)) client.setQueryData(threadKeys.queue(session), queue.map(afterRestart));
  }
}
