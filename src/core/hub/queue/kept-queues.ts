// The queues live in the query cache, one entry a session, and in a file for each account. The cache is emptied when
// the person signs out or changes account or company; the file never is. So the two follow the person's record: the
// queues are loaded when it arrives, and saved only while it is there.
import type { QueryClient } from '@tanstack/react-query';
import { hashKey } from '@tanstack/react-query';

import type { MeRecord } from '@/core/hub/people/records';
import { queryKeys } from '@/core/hub/query-keys';
import type { QueuedMessage } from '@/core/session/send-queue';

import type { Queues } from './queue-file';
import { parseStoredQueues, phoneQueueFile, serializeQueues } from './queue-file';

const QUEUES = 'thread-queue';
const ME = hashKey(queryKeys.me);

export const isQueueKey = ([family]: readonly unknown[]) => family === QUEUES;

/** The queues in the cache, by session. */
export const cachedQueues = (client: QueryClient): Queues =>
  Object.fromEntries(
    client
      .getQueriesData<QueuedMessage[]>({ queryKey: [QUEUES] })
      .map(([[, session], queue = []]) => [String(session), queue]),
  );

/** Keeps the queues of whoever the cache belongs to. Called once for a cache. */
export function keepQueues(client: QueryClient) {
  client.setQueryDefaults([QUEUES], { gcTime: Infinity });
  /** The account whose queues are loaded. */
  let account: string | undefined;

  client.getQueryCache().subscribe((event) => {
    const isMe = event.query.queryHash === ME;
    if (!isMe && !isQueueKey(event.query.queryKey)) return;
    if (event.type === 'removed') account = undefined;
    if (event.type !== 'updated' || event.action.type !== 'success') return;
    if (isMe) load((event.query.state.data as MeRecord).person_id);
    else if (account !== undefined) save(account);
  });

  function load(person: string) {
    if (person === account) return;
    // Another account's queues are safe in its own file.
    if (account !== undefined) client.removeQueries({ queryKey: [QUEUES] });
    /** What was queued before the record came. */
    const early = cachedQueues(client);
    for (const [session, stored] of Object.entries(read(person))) {
      const queue = early[session] ?? [];
      const older = stored.filter(({ id }) => !queue.some((item) => item.id === id));
      client.setQueryData<QueuedMessage[]>([QUEUES, session], [...older, ...queue]);
    }
    account = person;
    if (Object.keys(early).length > 0) save(person);
  }

  function save(person: string) {
    try {
      phoneQueueFile.write(serializeQueues(cachedQueues(client)), person);
    } catch {
      // The next change writes everything again.
    }
  }
}

function read(account: string): Queues {
  try {
    return parseStoredQueues(phoneQueueFile.read(account));
  } catch {
    return {};
  }
}
