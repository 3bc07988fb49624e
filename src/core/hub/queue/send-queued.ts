// Sends what waits in a session's queue. A message whose answer is lost may have arrived all the same: before it goes
// again, the hub is asked for what followed, so that the agent never does the same work twice.
import type { QueryClient } from '@tanstack/react-query';

import { sendFor } from '@/core/hub/changes/own-mutation';
import { inDoubtAt } from '@/core/hub/changes/posts';
import { messagesTo } from '@/core/hub/threads/arrivals';
import { currentVisit } from '@/core/hub/shown-place';
import { inConversation } from '@/core/hub/threads/beside-queue';
import { threadChanged } from '@/core/hub/threads/changes';
import { readEventsAfter } from '@/core/hub/threads/log';
import { sendThreadMessage, steerThread } from '@/core/hub/threads/messages';
import { threadKeys } from '@/core/hub/threads/queries';
import type { ThreadLog } from '@/core/session/log/log-event';
import type { QueuedMessage } from '@/core/session/send-queue';
import { nextToSend, readyForNext } from '@/core/session/send-queue';
import type { Thread } from '@/core/session/thread';

import { queueOf, threadQueue } from './thread-queue';

/** Drops what the session has taken, and sends the next message when the session is ready for it. */
export function flushQueue(client: QueryClient, session: string) {
  const thread = client.getQueryData<Thread>(threadKeys.thread(session));
  const log = client.getQueryData<ThreadLog>(threadKeys.log(session));
  const queue = threadQueue(client, session);
  if (thread && log) queue.settle(thread.last_seq, log.events);

  const next = nextToSend(queueOf(client, session));
  if (!next || next.editing) return;
  const ready = thread && log && readyForNext(thread.state, log.events, thread.last_seq);
  // A refusal holds as long as the session stays as it is, and any other failure for a while (`QueueFlush`).
  const { refused, refusedAt } = next;
  if (refused !== undefined && (!ready || (refusedAt !== undefined && refusedAt !== log.lastSeq))) queue.retry();
  if (ready && queue.take(next.id)) void send(client, session, next);
}

/** Gives a queued message to the agent in the middle of its turn. */
export async function steerQueued(client: QueryClient, session: string, id: string) {
  const item = threadQueue(client, session).takeToSteer(id);
  if (item) await send(client, session, item, true);
}

async function send(client: QueryClient, session: string, item: QueuedMessage, steers = false) {
  const queue = threadQueue(client, session);
  const [post, taken, refused] = steers
    ? [steerThread, queue.takenAsSteer, queue.refuseSteer]
    : [sendThreadMessage, queue.takenAsSend, queue.refuse];
  try {
    await sendFor(currentVisit(), () =>
      inConversation(session, async () => {
        const thread = await deliver(client, session, item, post);
        if (!thread) return;
        // Both changes are made together, and before the next message goes: it would find the session ready, or take this
        // one for itself.
        taken(item.id, thread.last_seq);
        threadChanged(client, session, thread);
      }),
    );
  } catch (error) {
    refused(item, error as Error);
  }
}

/** Takes the item as it was before it went. Gives the session's record, or nothing when the item had arrived already. */
async function deliver(
  client: QueryClient,
  session: string,
  { id, text, attachments, quotes = [], after, went }: QueuedMessage,
  post: typeof sendThreadMessage,
): Promise<Thread | undefined> {
  const queue = threadQueue(client, session);
  await Promise.all(inDoubtAt(messagesTo(session)).map((unsure) => unsure.ask()));
  if (went && after !== undefined) queue.settle(0, await readEventsAfter(session, after));
  // The message has arrived, or another account or company is shown by now.
  const isOver = () => !queueOf(client, session).some((item) => item.id === id && item.sending);
  if (isOver()) return undefined;
  queue.went(id);
  const answer = post(session, text, attachments, quotes);
  // The log may show the message while its answer hangs. The next one does not wait for that.
  let stop = () => {};
  const over = new Promise<undefined>((resolve) => {
    stop = client.getQueryCache().subscribe(() => isOver() && resolve(undefined));
  });
  return Promise.race([answer, over]).finally(stop);
}
