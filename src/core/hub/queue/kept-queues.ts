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

/** The queues in the cache that hold something, by the id of their session. */
export const cachedQueues = (client: QueryClient): Queues =>
  Object.fromEntries(
    client
      .getQueriesData<QueuedMessage[]>({ queryKey: [QUEUES] })
      .flatMap(([[, session], queue = []]) => (queue.length > 0 ? [[String(session), queue]] : [])),
  );

/** Called once for a cache. From then on its queues outlive every screen, and no screen has to load or save them. */
export function keepQueues(client: QueryClient) {
  client.setQueryDefaults([QUEUES], { gcTime: Infinity });
  files.set(client.getQueryCache(), keepPhoneQueues(client));
}

const files = new WeakMap<QueryCache, ReturnType<typeof keepPhoneQueues>>();

/** Fills an emptied cache again, without waiting for the hub to say once more who is signed in. */
export const followQueues = (client: QueryClient) => files.get(client.getQueryCache())?.follow();

/** Writes a queue down before the cache has it. Throws when the phone cannot keep it. */
export function writeAhead(client: QueryClient, session: string, queue: QueuedMessage[]) {
  try {
    files.get(client.getQueryCache())?.write({ [session]: queue });
  } catch (error) {
    report(error, 'keep a queue');
    throw new Error('Not kept: this phone may be full.');
  }
}

/**
 * Keeps cache and file alike for whoever is shown:
 *
 *   the hub names the person   `owner` is known, the file is read into the cache, and `file` tells what it holds
 *   a queue changes            the file is written; on a full phone the cache is noted in `unwritten`
 *   the cache is emptied       `file` is forgotten, and read again as soon as the owner is known
 */
function keepPhoneQueues(client: QueryClient) {
  let owner: { person: string; token: string | null } | undefined;
  /** Its text is missing while the cache is being filled. */
  let file: { person: string; text?: string } | undefined;
  /** By person. It is newer than their file. */
  const unwritten = new Map<string, Queues>();

  /** Nobody until the hub has said whose session the app is connected with. */
  const shownPerson = () => (owner?.token === connection().token ? owner?.person : undefined);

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
    const person = shownPerson();
    if (person === undefined) return;
    if (file?.person !== person) load(person);
    else writeWhatHappened();
  }

  function load(person: string) {
    const newer = unwritten.get(person);
    const stored = newer ? parseStoredQueues(newer) : phoneQueueFile.read(person);
    file = { person };
    for (const [session, older] of Object.entries(stored)) {
      // What was queued before the person was known comes after what the file holds.
      client.setQueryData<QueuedMessage[]>([QUEUES, session], (queue = []) => [
        ...older.filter(({ id }) => !queue.some((item) => item.id === id)),
        ...queue,
      ]);
    }
    file.text = newer ? '' : serializeQueues(stored);
    writeWhatHappened();
  }

  /**
   * Writes the cache into the file, together with a change that the cache lacks yet. The app stands still meanwhile, so
   * nothing is written that the file holds already.
   */
  function write(change: Queues = {}) {
    if (file?.text === undefined || file.person !== shownPerson()) return;
    const text = serializeQueues({ ...cachedQueues(client), ...change });
    if (text !== file.text) phoneQueueFile.write(text, file.person);
    file.text = text;
    unwritten.delete(file.person);
  }

  /** What has already happened stays in the cache although the file lacks it. The next change writes everything again. */
  function writeWhatHappened() {
    try {
      write();
    } catch (error) {
      report(error, 'keep the queues');
      if (file) unwritten.set(file.person, cachedQueues(client));
    }
  }

  return { follow, write };
}
