// Sends what waits in a session's queue. A message whose answer is lost may have arrived all the same: before it goes
// again, the hub is asked for what followed, so that the agent never does the same work twice.
import type { QueryClient } from '@tanstack/react-query';

import type { ApiError } from '@/core/hub/client/api-error';
import { threadChanged } from '@/core/hub/threads/changes';
import { readEventsAfter } from '@/core/hub/threads/log';
import { sendThreadMessage, steerThread } from '@/core/hub/threads/messages';
import { threadKeys } from '@/core/hub/threads/queries';
import type { ThreadLog } from '@/core/session/log-event';
import type { QueuedMessage } from '@/core/session/send-queue';
import { nextToSend, readyForNext, settledSteers } from '@/core/session/send-queue';
import type { Thread } from '@/core/session/thread';

import { queueOf, threadQueue } from './thread-queue';

/** Drops what the session has taken, and sends the next message when the session is ready for it. */
export function flushQueue(client: QueryClient, session: string) {
  const thread = client.getQueryData<Thread>(threadKeys.thread(session));
  const log = client.getQueryData<ThreadLog>(threadKeys.log(session));
  const queue = threadQueue(client, session);
  if (thread && log) queue.settle(thread.last_seq, log.events);

  const next = nextToSend(queueOf(client, session));
  if (!next) return;
  const ready = thread && log && readyForNext(thread.state, log.events, thread.last_seq);
  // A refusal holds as long as the session stays as it is.
  const refused = next.refused !== undefined;
  if (refused && (!ready || log.lastSeq !== next.refusedAt)) queue.retry();
  if (ready && queue.take(next.id)) void send(client, session, next);
}

async function send(client: QueryClient, session: string, item: QueuedMessage) {
  const queue = threadQueue(client, session);
  const { id, text, attachments, quotes = [] } = item;
  try {
    if (await hasArrived(session, item)) return queue.remove(id);
    const thread = await sendThreadMessage(session, text, attachments, quotes);
    // Together: in between, the next message would find the session ready.
    queue.takenAsSend(id, thread.last_seq);
    threadChanged(client, session, thread);
  } catch (error) {
    queue.refuse(item, error as ApiError);
  }
}

/** Gives a queued message to the agent in the middle of its turn. */
export async function steerQueued(client: QueryClient, session: string, id: string) {
  const queue = threadQueue(client, session);
  const item = queue.takeToSteer(id);
  if (!item) return;
  const { text, attachments, quotes = [] } = item;
  try {
    if (!(await hasArrived(session, item))) {
      threadChanged(client, session, await steerThread(session, text, attachments, quotes));
    }
    queue.remove(id);
  } catch (error) {
    queue.refuseSteer(item, error as ApiError);
  }
}

async function hasArrived(session: string, item: QueuedMessage): Promise<boolean> {
  if (item.after === undefined) return false;
  return settledSteers([item], 0, await readEventsAfter(session, item.after)).length > 0;
}
