// Keeps the queues going while somebody is signed in, whatever screen is open. Draws nothing.
import { useQuery, useQueryClient } from '@tanstack/react-query';
import { useEffect, useState } from 'react';

import { isGone, isLastWord } from '@/core/hub/client/api-error';
import { meQuery } from '@/core/hub/people/queries';
import { useShownPlace } from '@/core/hub/shown-place';
import { threadLogQuery } from '@/core/hub/threads/log';
import { threadQuery } from '@/core/hub/threads/queries';
import type { ThreadLog } from '@/core/session/log/log-event';
import { nextToSend } from '@/core/session/send-queue';

import { flushQueue } from './send-queued';
import { useQueuedThreads, useThreadQueue } from './thread-queue';

const TRY_AGAIN_MS = 10_000;

/** The record is asked for until it comes. No screen may be open that would ask, and a message would wait for ever. */
const refetchInterval = ({ state }: { state: { error: Error | null } }) =>
  state.error !== null && !isLastWord(state.error) && TRY_AGAIN_MS;

export function QueueDrain() {
  // The phone knows which queues are whose only by the person's record.
  useQuery({ ...meQuery, refetchInterval });
  const sessions = useQueuedThreads();
  const company = useShownPlace()?.company;
  return company && sessions.map((session) => <QueueFlush key={`${company} ${session}`} session={session} />);
}

function QueueFlush({ session }: { session: string }) {
  useQueueFlush(session);
  return null;
}

const eventsOf = ({ events }: ThreadLog) => events;

/** Looks whether the next message can go each time that the session, its log or its queue has changed. */
function useQueueFlush(session: string) {
  const client = useQueryClient();
  // The session belongs to another company or is deleted. It is not asked for again until another company is shown.
  const [gone, setGone] = useState(false);
  const reading = { refetchInterval, enabled: !gone };
  const { data: thread, error, isFetchedAfterMount } = useQuery({ ...threadQuery(session), ...reading });
  const { data: events } = useQuery({ ...threadLogQuery(client, session), ...reading, select: eventsOf });
  if (!gone && isFetchedAfterMount && isGone(error)) setGone(true);

  const { queue, retry } = useThreadQueue(session);
  useEffect(() => flushQueue(client, session), [client, session, thread, events, queue]);

  const next = nextToSend(queue);
  const failed = next?.refused !== undefined && next.refusedAt === undefined;
  useEffect(() => {
    if (!failed) return;
    const wait = setTimeout(retry, TRY_AGAIN_MS);
    return () => clearTimeout(wait);
  }, [failed, retry]);
}
