// Which sessions need the person, and why.
import type { QueryClient } from '@tanstack/react-query';
import { queryOptions, replaceEqualDeep, useQueries, useQuery } from '@tanstack/react-query';
import { useMemo, useState } from 'react';

import { api, unwrap } from '@/core/hub/client/api';
import type { Machine } from '@/core/hub/machine';
import { machinesQuery, threadsQuery } from '@/core/hub/threads/queries';
import { limitWaitQuery, usageLimitsQuery } from '@/core/hub/usage/queries';
import type { LimitsCard } from '@/core/hub/usage/records';
import type { Thread } from '@/core/session/thread';
import { sessionCard } from '@/data/usage/limits-cards';
import { formatSoon } from '@/data/usage/times';
import type { WaitingReason } from '@/sessions/home/waiting-reason';
import { limitReason, reasonOf, waitReasonOf } from '@/sessions/home/waiting-reason';
import { useListening } from '@/ui/hooks/use-on-screen';

const EVENTS_READ = 30;
const MOST_LIMIT_WAITS = 12;

export const waitReasonQuery = ({ id, last_seq }: Thread) =>
  queryOptions({
    queryKey: ['wait-reason', id, last_seq],
    queryFn: async ({ signal }) => {
      const query = { tail: true, limit: EVENTS_READ, brief: true } as const;
      const page = await unwrap(api.GET('/threads/{id}/events', { params: { path: { id }, query }, signal }));
      return waitReasonOf(page.events);
    },
    // For one state of the log the answer never changes.
    staleTime: 'static',
  });

/** The sessions about which the hub is asked why they need the person. */
function inNeed(threads: Thread[], cards: LimitsCard[] | undefined, machines: Machine[] | undefined, now: number) {
  // Only the hub knows whether the limit of its login is what stopped a session.
  const mayBeLimited = (thread: Thread) =>
    (thread.state === 'idle' || thread.state === 'failed') &&
    Date.parse(sessionCard(cards, machines, thread)?.limited_until ?? '') > now;
  return {
    waiting: threads.filter(({ state }) => state === 'waiting'),
    stopped: threads.filter(mayBeLimited).slice(0, MOST_LIMIT_WAITS),
  };
}

export async function readNeeds(client: QueryClient) {
  const [threads, cards, machines] = await Promise.all([
    client.fetchQuery(threadsQuery()),
    client.fetchQuery(usageLimitsQuery),
    client.fetchQuery(machinesQuery),
  ]);
  const { waiting, stopped } = inNeed(threads, cards, machines, Date.now());
  // The rows wait for the limits, and not for the reasons.
  await Promise.all([
    ...stopped.map(({ id }) => client.prefetchQuery(limitWaitQuery(id))),
    ...waiting.map((thread) => client.prefetchQuery(waitReasonQuery(thread))),
  ]);
}

export type NeedsYouResult = ReturnType<typeof useNeedsYou>;

/** Gives the same set and map for as long as they say the same, so that only what has changed re-renders. */
export function useNeedsYou(threads: Thread[]) {
  const subscribed = useListening();
  const cards = useQuery({ ...usageLimitsQuery, subscribed });
  const machines = useQuery({ ...machinesQuery, subscribed });

  const { waiting, stopped } = inNeed(threads, cards.data, machines.data, cards.dataUpdatedAt);
  const limits = useQueries({ queries: stopped.map(({ id }) => limitWaitQuery(id)), subscribed });
  const waits = useQueries({ queries: waiting.map(waitReasonQuery), subscribed });

  const held = stopped.flatMap(({ id }, at) => {
    const record = limits[at]?.data;
    const reason = record && limitReason(record, formatSoon);
    return reason ? [[id, reason] as const] : [];
  });
  const limitedIds = useSameWhileEqual(() => held.map(([id]) => id));
  // The reasons are kept by id, not by place: each stays the same object when another session comes to stand before it.
  const byId = useSameWhileEqual<Record<string, WaitingReason>>((last = {}) =>
    Object.fromEntries([
      // While the session's helpers work on, its reason is read again and again.
      ...waiting.map(({ id }, at) => [id, waits[at]?.data ?? last[id] ?? reasonOf('waiting')] as const),
      ...threads.filter(({ state }) => state === 'failed').map(({ id }) => [id, reasonOf('failed')] as const),
      // A plan limit says more than that the session has failed, so it comes first.
      ...held,
    ]),
  );
  /** The sessions that a plan limit holds back. */
  const limited = useMemo(() => new Set(limitedIds), [limitedIds]);
  /** The reason of each session, by its id. */
  const reasons = useMemo(() => new Map(Object.entries(byId)), [byId]);
  /** It is known which sessions need the person. Their reasons may come later, and move nothing. */
  const settled = !cards.isPending && !machines.isPending && limits.every((read) => !read.isPending);
  return { limited, reasons, settled };
}

function useSameWhileEqual<Value>(make: (last?: Value) => Value): Value {
  const [kept, setKept] = useState(make);
  const next = replaceEqualDeep(kept, make(kept));
  if (next !== kept) setKept(next);
  return next;
}
