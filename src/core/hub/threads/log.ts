// The log of a session in the cache: its newest page first, then whatever follows, and older pages on demand. Live events
// write into the same log (`live-events.ts`), so every answer is merged into the log as it is when the answer arrives.
import type { QueryClient } from '@tanstack/react-query';
import { queryOptions, useMutation } from '@tanstack/react-query';

import { api, unwrap } from '@/core/hub/client/api';
import type { LogEvent, ThreadLog } from '@/core/session/log-event';
import { EMPTY_LOG, mergeEvents, prependEvents } from '@/core/session/thread-log';

import { threadKeys } from './queries';
import type { EventsRange } from './records';

export const LOG_PAGE = 200;

const heldLog = (client: QueryClient, id: string) => client.getQueryData<ThreadLog>(threadKeys.log(id));

const readEvents = (id: string, range: EventsRange, signal?: AbortSignal) =>
  unwrap(api.GET('/threads/{id}/events', { params: { path: { id }, query: { ...range, brief: true } }, signal }));

export const threadLogQuery = (client: QueryClient, id: string) =>
  queryOptions({
    queryKey: threadKeys.log(id),
    queryFn: ({ signal }) => {
      // The cache takes the mark away from a log that a live event reaches. A catch-up that is cut short after that would
      // leave its gap behind unseen.
      signal.addEventListener('abort', () => markIncomplete(client, id));
      const held = heldLog(client, id);
      return held ? catchUp(client, id, held.lastSeq, signal) : readNewest(client, id, signal);
    },
    // Live events keep it current. A gap between them makes it stale, and then it catches up.
    staleTime: Infinity,
  });

async function readNewest(client: QueryClient, id: string, signal: AbortSignal): Promise<ThreadLog> {
  const { events, has_more, earlier = [] } = await readEvents(id, { tail: true, limit: LOG_PAGE }, signal);
  return mergeEvents(heldLog(client, id) ?? { ...EMPTY_LOG, hasOlder: has_more, earlier }, events);
}

async function catchUp(client: QueryClient, id: string, lastSeq: number, signal: AbortSignal): Promise<ThreadLog> {
  const missed = await readEventsAfter(id, lastSeq, signal);
  const held = heldLog(client, id);
  return held ? mergeEvents(held, missed) : readNewest(client, id, signal);
}

/** All that follows an event, asked from the hub page by page. */
export async function readEventsAfter(id: string, seq: number, signal?: AbortSignal): Promise<LogEvent[]> {
  const found: LogEvent[] = [];
  let after = seq;
  for (;;) {
    const { events, has_more } = await readEvents(id, { after }, signal);
    found.push(...events);
    const last = events.at(-1);
    if (!last || !has_more) return found;
    after = last.seq;
  }
}

/** The log is read on when a screen next shows it. */
export const markIncomplete = (client: QueryClient, id: string) =>
  void client.invalidateQueries({ queryKey: threadKeys.log(id), refetchType: 'none' });

/** Puts the page before the held events in front of them. */
export async function readOlderEvents(client: QueryClient, id: string) {
  const held = heldLog(client, id);
  if (!held?.hasOlder || held.events.length === 0) return;
  const { firstSeq } = held;
  const { events, has_more } = await readEvents(id, { before: firstSeq, limit: LOG_PAGE });
  client.setQueryData<ThreadLog>(threadKeys.log(id), (log) =>
    // Another first event: the log was dropped and read anew meanwhile.
    log?.firstSeq === firstSeq ? prependEvents(log, events, has_more) : log,
  );
}

export const useOlderEvents = (id: string) =>
  useMutation({ mutationFn: (_: void, { client }) => readOlderEvents(client, id) });
