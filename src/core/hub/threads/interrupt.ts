// Stops a session's running turn, and with it the messages that would go when the turn ends.
import type { QueryClient } from '@tanstack/react-query';

import { postOnce } from '@/core/hub/changes/post-once';
import { postOf } from '@/core/hub/changes/posts';
import { api, unwrap } from '@/core/hub/client/api';
import { pathOf } from '@/core/hub/client/path-of';
import { KIND } from '@/core/session/log/log-event';
import type { QueuedMessage } from '@/core/session/send-queue';
import { holdAfterStop, queueStopped, resumeAfterStop } from '@/core/session/send-queue';
import { markStopAsked } from '@/core/session/session-marks';
import type { Thread } from '@/core/session/thread';

import { eventArrival } from './arrivals';
import { inConversation } from './beside-queue';
import { threadKeys } from './queries';

const changeQueue = (client: QueryClient, id: string, change: typeof holdAfterStop) =>
  client.setQueryData<QueuedMessage[]>(threadKeys.queue(id), (queue) => queue && change(queue));

/** Only a stop that worked stops the queue as well. */
export async function interruptThread(client: QueryClient, id: string): Promise<Thread> {
  const wasStopped = queueStopped(client.getQueryData(threadKeys.queue(id)));
  changeQueue(client, id, holdAfterStop);
  markStopAsked(id);
  const stop = postOnce(eventArrival(client, id, KIND.interrupted), 'stop', () =>
    unwrap(api.POST('/threads/{id}/interrupt', pathOf(id))),
  );
  // It waits for no message. What is written from now on waits for it, or it would end that as well.
  void inConversation(id, () => Promise.allSettled([stop])).catch(() => {});
  try {
    return await stop;
  } catch (error) {
    const goOn = () => wasStopped || changeQueue(client, id, resumeAfterStop);
    const unsure = postOf(error);
    // Until the hub has said whether the turn was stopped, no message goes.
    if (unsure) void unsure.outcome.then((stopped) => stopped ?? goOn());
    else goOn();
    throw error;
  }
}
