// The queues live in the query cache, one entry a session, and in a file for each account. The cache is emptied when the
// person signs out or changes account or company; the file never is. So nothing is written before the file has been read
// again, and nobody's queue is touched before it is known whose session the app is connected with.
import type { QueryClient } from '@tanstack/react-query';
import { hashKey } from '@tanstack/react-query';

import { connection } from '@/core/hub/client/connection';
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

/** Called once for a cache. From then on its queues outlive every screen, and no screen has to load or save them. */
export function keepQueues(client: QueryClient) {
  client.setQueryDefaults([QUEUES], { gcTime: Infinity });
  keepPhoneQueues(client);
}

/** Keeps cache and file alike for whoever is shown. */
function keepPhoneQueues(client: QueryClient) {
  /** The person that the hub named for a session. */
  let owner: { person: string; token: string | null } | undefined;
  /** What is in a person's file, while the cache holds the same. */
  let file: { person: string; queues: Queues } | undefined;

  client.getQueryCache().subscribe((event) => {
    const { query, type } = event;
    const isQueue = isQueueKey(query.queryKey);
    const isMe = query.queryHash === ME;
    if (isQueue && type === 'removed') file = undefined;
    if (!(isQueue || isMe) || type !== 'updated' || event.action.type !== 'success') return;

    const { token } = connection();
    if (isMe) owner = { person: (query.state.data as MeRecord).person_id, token };
    if (owner?.token !== token) return;
    if (file?.person !== owner.person) load(owner.person);
    else if (isQueue) save(file, String(query.queryKey[1]), query.state.data as QueuedMessage[]);
  });

  function load(person: string) {
    const stored = read(person);
    file = { person, queues: stored };
    // What was queued before the person was known comes after what the file holds.
    for (const [session, queue] of Object.entries(cachedQueues(client))) {
      const older = stored[session]?.filter(({ id }) => !queue.some((item) => item.id === id)) ?? [];
      save(file, session, [...older, ...queue]);
    }
    for (const [session, queue] of Object.entries(file.queues)) client.setQueryData([QUEUES, session], queue);
  }
}

/** Writes the whole file, and the phone waits for it: so only when the queue is another one. */
function save(file: { person: string; queues: Queues }, session: string, queue: QueuedMessage[]) {
  if (file.queues[session] === queue) return;
  file.queues = { ...file.queues, [session]: queue };
  try {
    phoneQueueFile.write(serializeQueues(file.queues), file.person);
  } catch {
    // The next change writes everything again.
  }
}

function read(person: string): Queues {
  try {
    return parseStoredQueues(phoneQueueFile.read(person));
  } catch {
    return {};
  }
}
