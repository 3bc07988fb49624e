// Keeps the queues going while somebody is signed in, whatever screen is open. Draws nothing.
import { useQuery, useQueryClient } from '@tanstack/react-query';
import { useEffect } from 'react';

import { meQuery } from '@/core/hub/people/queries';
import { shouldRetry } from '@/core/hub/query-client';
import { threadLogQuery } from '@/core/hub/threads/log';
import { threadQuery } from '@/core/hub/threads/queries';
import type { ThreadLog } from '@/core/session/log-event';

import { flushQueue } from './send-queued';
import { useQueuedThreads, useThreadQueue } from './thread-queue';

export function QueueDrain() {
  // The queues come with the person's record.
  useQuery(meQuery);
  return useQueuedThreads().map((session) => <QueueFlush key={session} session={session} />);
}

const eventsOf = ({ events }: ThreadLog) => events;

const TRY_AGAIN_MS = 10_000;

/** No screen may be open to ask again, and a message would wait for ever. */
const whileFailing = ({ state }: { state: { error: Error | null } }) =>
  state.error !== null && shouldRetry(0, state.error) && TRY_AGAIN_MS;

function QueueFlush({ session }: { session: string }) {
  useQueueFlush(session);
  return null;
}

/** Looks whether the next message can go each time that the session, its log or its queue has changed. */
function useQueueFlush(session: string) {
  const client = useQueryClient();
  const { data: thread } = useQuery({ ...threadQuery(session), refetchInterval: whileFailing });
  const { data: events } = useQuery({
    ...threadLogQuery(client, session),
    select: eventsOf,
    refetchInterval: whileFailing,
  });
  const { queue } = useThreadQueue(session);
  useEffect(() => flushQueue(client, session), [client, session, thread, events, queue]);
}
