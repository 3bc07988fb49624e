// Stops a session's running turn, and with it the messages that would go when the turn ends.
import type { QueryClient } from '@tanstack/react-query';

import { api, unwrap } from '@/core/hub/client/api';
import { pathOf } from '@/core/hub/client/path-of';
import type { Arrival } from '@/core/hub/post-once';
import { doubtOf, postOnce } from '@/core/hub/post-once';
import { KIND } from '@/core/session/log-event';
import type { QueuedMessage } from '@/core/session/send-queue';
import { holdAfterStop, queueStopped, resumeAfterStop } from '@/core/session/send-queue';
import { markStopAsked } from '@/core/session/session-marks';
import type { Thread } from '@/core/session/thread';

import { newestEvent } from './arrivals';
import { readEventsAfter } from './log';
import { threadKeys } from './queries';

const changeQueue = (client: QueryClient, id: string, change: typeof holdAfterStop) =>
  client.setQueryData<QueuedMessage[]>(threadKeys.queue(id), (queue) => queue && change(queue));

export const liftStop = (client: QueryClient, id: string) => changeQueue(client, id, resumeAfterStop);

/** A stop that fails stops nothing. */
export async function interruptThread(client: QueryClient, id: string): Promise<Thread> {
  const wasStopped = queueStopped(client.getQueryData(threadKeys.queue(id)));
  changeQueue(client, id, holdAfterStop);
  markStopAsked(id);
  try {
    return await postOnce(interruption(client, id), 'stop', () =>
      unwrap(api.POST('/threads/{id}/interrupt', pathOf(id))),
    );
  } catch (error) {
    const goOn = () => wasStopped || liftStop(client, id);
    const doubt = doubtOf(error);
    // Until the hub has told, nothing goes.
    if (doubt) void doubt.outcome.then((stopped) => stopped ?? goOn());
    else goOn();
    throw error;
  }
}

const interruption = (client: QueryClient, id: string): Arrival<Thread, number> => ({
  place: `stop of ${id}`,
  known: () => newestEvent(client, id),
  async find(after, signal) {
    const events = await readEventsAfter(id, after, signal);
    const stopped = events.some(({ kind }) => kind === KIND.interrupted);
    return stopped ? unwrap(api.GET('/threads/{id}', { ...pathOf(id), signal })) : undefined;
  },
});
