// The queues live in the query cache, one entry a session, and in a file for each account. The cache is emptied when the
// person signs out or changes account or company; the file never is. So nothing is written before the file has been read
// again, and nobody's queue is touched before it is known whose session the app is connected with.
import type { QueryCache, QueryClient } from '@tanstack/react-query';
import { hashKey } from '@tanstack/react-query';

import { connection } from '@/core/hub/client/connection';
import type { MeRecord } from '@/core/hub/people/records';
import { queryKeys } from '@/core/hub/query-keys';
import type { QueuedMessage } from '@/core/session/send-queue';
import { report } from '@/platform/report';

import type { Queues } from './queue-file';
import { parseStoredQueues, phoneQueueFile, serializeQueues } from './queue-file';

const QUEUES = 'thread-queue';
const ME = hashKey(queryKeys.me);

export const isQueueKey = ([family]: readonly unknown[]) => family === QUEUES;

/** All queues in the cache, by the id of their session. */
export const cachedQueues = (client: QueryClient): Queues =>
  Object.fromEntries(
    client
      .getQueriesData<QueuedMessage[]>({ queryKey: [QUEUES] })
      .map(([[, session], queue = []]) => [String(session), queue]),
  );

/** Called once for a cache. From then on its queues outlive every screen, and no screen has to load or save them. */
export function keepQueues(client: QueryClient) {
  client.setQueryDefaults([QUEUES], { gcTime: Infinity });
  keepers.set(client.getQueryCache(), keepPhoneQueues(client));
}

const keepers = new WeakMap<QueryCache, ReturnType<typeof keepPhoneQueues>>();

/**
 * The same for a cache that was emptied. Whoever is still signed in may write before the hub has said again who they
 * are.
 */
export const followQueues = (client: QueryClient) => keepers.get(client.getQueryCache())?.follow();

/** Writes a queue down before the cache has it. Throws when the phone cannot keep it. */
export function keepFirst(client: QueryClient, session: string, queue: QueuedMessage[]) {
  try {
    keepers.get(client.getQueryCache())?.write({ [session]: queue });
  } catch (error) {
    report(error, 'keep a queue');
    throw new Error('Not kept: this phone may be full.');
  }
}

/** Keeps cache and file alike for whoever is shown. */
function keepPhoneQueues(client: QueryClient) {
  /** The person that the hub named for a session. */
  let owner: { person: string; token: string | null } | undefined;
  /** For each person, what their file lacks because the phone was full. The cache may be emptied before there is room. */
  const unwritten = new Map<string, string>();
  /** What is in a person's file, while the cache holds the same. It has no text while the cache is being filled. */
  let file: { person: string; text?: string } | undefined;

  client.getQueryCache().subscribe((event) => {
    const { query, type } = event;
    const isQueue = isQueueKey(query.queryKey);
    const isMe = query.queryHash === ME;
    if (isQueue && type === 'removed') file = undefined;
    if (!(isQueue || isMe) || type !== 'updated' || event.action.type !== 'success') return;

    if (isMe) owner = { person: (query.state.data as MeRecord).person_id, token: connection().token };
    follow();
  });

  function follow() {
    if (owner?.token !== connection().token) return;
    if (file?.person !== owner.person) load(owner.person);
    else writeWhatHappened();
  }

  function load(person: string) {
    const newer = unwritten.get(person);
    const stored = newer === undefined ? phoneQueueFile.read(person) : parseStoredQueues(JSON.parse(newer));
    file = { person };
    for (const [session, older] of Object.entries(stored)) {
      // What was queued before the person was known comes after what the file holds.
      client.setQueryData<QueuedMessage[]>([QUEUES, session], (queue = []) => [
        ...older.filter(({ id }) => !queue.some((item) => item.id === id)),
        ...queue,
      ]);
    }
    file.text = newer === undefined ? serializeQueues(stored) : '';
    writeWhatHappened();
  }

  /**
   * Writes the cache into the file, together with a change that the cache lacks yet. The app stands still meanwhile, so
   * nothing is written that the file holds already.
   */
  function write(change: Queues = {}) {
    if (file?.text === undefined || owner?.token !== connection().token || owner.person !== file.person) return;
    const text = serializeQueues({ ...cachedQueues(client), ...change });
    if (text !== file.text) phoneQueueFile.write(text, file.person);
    file.text = text;
    unwritten.delete(file.person);
  }

  function writeWhatHappened() {
    try {
      write();
    } catch (error) {
      report(error, 'keep the queues');
      // The change stays in the cache although the file lacks it: it says what has already happened. The next change
      // writes everything again.
      if (file) unwritten.set(file.person, serializeQueues(cachedQueues(client)));
    }
  }

  return { follow, write };
}
