// The log of a session in the cache: its newest page first, then whatever follows, and older pages on demand. Live events
// write into the same log (`live-events.ts`), so every answer is merged into the log as it is when the answer arrives.
import type { QueryClient } from '@tanstack/react-query';
import { hashKey, queryOptions } from '@tanstack/react-query';

import { useOwnMutation } from '@/core/hub/changes/own-mutation';
import { api, unwrap } from '@/core/hub/client/api';
import type { EventsPage, LogEvent, ThreadLog } from '@/core/session/log/log-event';
import { EMPTY_LOG, mergeEvents, prependEvents } from '@/core/session/log/thread-log';
import { HOUR_MS } from '@/lib/durations';

import { threadKeys } from './queries';
import type { EventsRange } from './records';

export const LOG_PAGE = 200;

/** The log is found by its key, without a walk over the cache. */
export const cachedLog = (client: QueryClient, id: string) =>
  client.getQueryCache().get<ThreadLog>(hashKey(threadKeys.log(id)));

const heldLog = (client: QueryClient, id: string) => cachedLog(client, id)?.state.data;

export function writeLog(client: QueryClient, id: string, log: ThreadLog) {
  const query = cachedLog(client, id);
  const incomplete = query?.state.isInvalidated;
  client.setQueryData(threadKeys.log(id), log);
  // The cache takes a log that was written for complete. This one still has a gap.
  if (incomplete) query?.invalidate();
}

const readEvents = (id: string, range: EventsRange, signal?: AbortSignal) =>
  unwrap(
    api.GET('/threads/{id}/events', {
      params: { path: { id }, query: { ...range, brief: true } },
      signal,
    }),
  );

export const threadLogQuery = (client: QueryClient, id: string) =>
  queryOptions({
    queryKey: threadKeys.log(id),
    queryFn: async ({ signal }) => {
      // When reading the missed events is cut short, the gap stays, and the next screen that shows the log reads them.
      signal.addEventListener('abort', () => cachedLog(client, id)?.invalidate());
      const held = heldLog(client, id);
      return held ? catchUp(client, id, held, signal) : logFrom(await newestPage(id, signal));
    },
    // Live events keep it current. A gap between them makes it stale, and then it catches up.
    staleTime: Infinity,
    // A log may be long. Each screen that shows one listens to it, even while it is covered.
    gcTime: HOUR_MS / 2,
    meta: { live: true },
    // Comparing a long log piece by piece at every event would cost more than it saves.
    structuralSharing: false,
  });

const newestPage = (id: string, signal: AbortSignal) => readEvents(id, { tail: true, limit: LOG_PAGE }, signal);

const logFrom = ({ events, has_more, earlier = [] }: EventsPage) =>
  mergeEvents({ ...EMPTY_LOG, hasOlder: has_more, earlier }, events);

/**
 * The most events that are read one page after another. Somebody who has missed more wants to see the newest words, not
 * wait for all in between.
 */
const MOST_MISSED = 1000;

async function catchUp(client: QueryClient, id: string, before: ThreadLog, signal: AbortSignal): Promise<ThreadLog> {
  // The hub is asked for the last event that the phone holds as well. If the hub has none or another one there, it was
  // restored from a backup.
  const last = before.events.at(-1);
  const { events, has_more } = await readEvents(id, { after: last ? last.seq - 1 : 0 }, signal);
  if (last && !isSameEvent(last, events[0])) return logFrom(await newestPage(id, signal));

  const missed = [...events];
  const end = events.at(-1);
  if (end && has_more) {
    const newest = await newestPage(id, signal);
    if ((newest.events[0]?.seq ?? 0) - end.seq > MOST_MISSED) return logFrom(newest);
    missed.push(...(await readEventsAfter(id, end.seq, signal)));
  }
  return mergeEvents(heldLog(client, id) ?? before, missed);
}

/** The same event may have a more exact time when it comes over the live socket. */
const isSameEvent = (held: LogEvent, read: LogEvent | undefined) =>
  read?.seq === held.seq && read.kind === held.kind && !(Math.abs(Date.parse(read.at) - Date.parse(held.at)) >= 1000);

/** All that follows an event, by pagination. */
export async function readEventsAfter(id: string, seq: number, signal?: AbortSignal): Promise<LogEvent[]> {
  const found: LogEvent[] = [];
  let after = seq;
  for (;;) {
    const { events, has_more } = await readEvents(id, { after }, signal);
    found.push(...events);
    const last = events.at(-1);
    // A page that holds nothing new would be asked for without end.
    if (!last || !has_more || last.seq <= after) return found;
    after = last.seq;
  }
}

/** Puts the page before the held events in front of them. */
export async function readOlderEvents(client: QueryClient, id: string) {
  const held = heldLog(client, id);
  if (!held?.hasOlder || held.events.length === 0) return;
  const { firstSeq } = held;
  const { events, has_more } = await readEvents(id, { before: firstSeq, limit: LOG_PAGE });
  const log = heldLog(client, id);
  // If the first event is another one by now, the log was dropped and read anew meanwhile.
  if (log?.firstSeq === firstSeq) writeLog(client, id, prependEvents(log, events, has_more));
}

export const useOlderEvents = (id: string) =>
  useOwnMutation({ mutationFn: (_: void, { client }) => readOlderEvents(client, id) });
