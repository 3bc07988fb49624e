// How the hub is asked for a new event or time off whose answer was lost, also when it was made from plain words.
import type { QueryClient } from '@tanstack/react-query';

import type { Arrival } from '@/core/hub/changes/arrival';
import { ARRIVED, nowSays } from '@/core/hub/changes/arrival';
import { api, unwrap } from '@/core/hub/client/api';
import { myId } from '@/core/hub/people/use-my-id';
import { DAY_MS } from '@/lib/durations';

import { dateOf } from './days';
import { calendarKeys, calendarRangeQuery, quickPreviewQuery } from './queries';
import type {
  CalendarEvent,
  CalendarRange,
  NewEvent,
  PlainWords,
  QuickAdd,
  TimeOff,
  TimeOffDecision,
  TimeOffRequest,
} from './records';

/** The days as they were before, which tell an old event from a new one. */
interface KnownDays {
  from: string;
  to: string;
  known: CalendarRange;
}

const knownDays = (client: QueryClient, type: 'active' | 'all') =>
  client.getQueriesData<CalendarRange>({ queryKey: calendarKeys.ranges, type }).flatMap(([key, known]): KnownDays[] => {
    const [, , from = '', to = ''] = key as string[];
    return known ? [{ from, to, known }] : [];
  });

const daysWith = (client: QueryClient, time: number) =>
  knownDays(client, 'all').find(({ from, to }) => Date.parse(from) <= time && time < Date.parse(to));

/** The day of a time that the phone has not read yet. */
async function readDay(time: number): Promise<KnownDays> {
  const from = new Date(time).toISOString();
  const to = new Date(time + DAY_MS).toISOString();
  return { from, to, known: await unwrap(api.GET('/calendar', { params: { query: { from, to } } })) };
}

async function readNew({ from, to, known }: KnownDays, signal?: AbortSignal) {
  const range = await unwrap(api.GET('/calendar', { params: { query: { from, to } }, signal }));
  const ids = new Set([...known.events, ...known.time_off].map(({ id }) => id));
  const isNew = ({ id }: { id: string }) => !ids.has(id);
  return { events: range.events.filter(isNew), timeOff: range.time_off.filter(isNew) };
}

export function eventArrival(
  client: QueryClient,
  { calendar_id, kind, title, start }: NewEvent,
): Arrival<CalendarEvent, KnownDays> {
  const at = Date.parse(start);
  return {
    place: 'calendar',
    known: () => daysWith(client, at) ?? readDay(at),
    find: async (days, signal) =>
      (await readNew(days, signal)).events.find(
        (one) =>
          one.calendar_id === calendar_id && one.kind === kind && one.title === title && Date.parse(one.start) === at,
      ),
  };
}

/**
 * Finds a change of one event of a series, or of all from there on. When it has been made, the series has no event at
 * that time any more.
 */
export const partArrival = (series: string, occurrence: string): Arrival<unknown> => ({
  place: `series ${series}`,
  known: () => null,
  async find() {
    const at = Date.parse(occurrence);
    const { occurrences } = (await readDay(at)).known;
    return occurrences.some(({ event_id, start }) => event_id === series && Date.parse(start) === at)
      ? undefined
      : ARRIVED;
  },
});

export const timeOffArrival = (
  client: QueryClient,
  { kind, start, end }: TimeOffRequest,
): Arrival<TimeOff, KnownDays> => ({
  place: 'time off',
  known: () => daysWith(client, dateOf(start).getTime()) ?? readDay(dateOf(start).getTime()),
  find: async (days, signal) =>
    (await readNew(days, signal)).timeOff.find(
      (one) => one.user_id === myId(client) && one.kind === kind && one.start === start && one.end === end,
    ),
});

const DECIDED = { approve: 'approved', decline: 'declined', cancel: 'cancelled' } as const;

/**
 * Finds a decision about time off: the request has another state then. It is looked for on the days on which the person
 * has seen it.
 */
export function decisionArrival(
  client: QueryClient,
  { id, decision, note = '' }: TimeOffDecision & { id: string },
): Arrival<TimeOff, null> {
  const isIt = (one: TimeOff) => one.id === id;
  const { from = '', to = '' } = knownDays(client, 'all').find(({ known }) => known.time_off.some(isIt)) ?? {};
  return nowSays(client, calendarRangeQuery(from, to), ({ time_off }) =>
    // Somebody else may have decided the same in other words.
    time_off.find(
      (one) => isIt(one) && one.status === DECIDED[decision] && (!note || one.decision_note.trim() === note.trim()),
    ),
  );
}

/** Looks for the event on the days that are shown: only the hub knows which day the words mean. */
export const quickArrival = (client: QueryClient, { text, zone }: PlainWords): Arrival<QuickAdd, KnownDays> => ({
  place: 'calendar in plain words',
  known: () => knownDays(client, 'active')[0] ?? readDay(Date.now()),
  async find(days, signal) {
    const { events, timeOff } = await readNew(days, signal);
    const read = await client.fetchQuery(quickPreviewQuery(text, zone));
    const isThere = read.time_off
      ? timeOff.some(({ user_id }) => user_id === myId(client))
      : events.some(({ title }) => title === read.draft.title);
    return isThere ? read : undefined;
  },
});
