// How the hub is asked for a new event or time off whose answer was lost, also when it was made from plain words.
import type { QueryClient, QueryFilters } from '@tanstack/react-query';

import type { Arrival } from '@/core/hub/changes/arrival';
import { ARRIVED, knownOf, nowSays } from '@/core/hub/changes/arrival';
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

type Days = [from: string, to: string];

/** What was there before on these days, which tells an old event from a new one. */
interface KnownDays {
  days: Days;
  ids: string[];
}

const shownDays = (client: QueryClient, filters: QueryFilters) =>
  client
    .getQueryCache()
    .findAll({ ...filters, queryKey: calendarKeys.ranges })
    .map(({ queryKey }) => queryKey.slice(2) as Days);

const dayFrom = (time: number): Days => [new Date(time).toISOString(), new Date(time + DAY_MS).toISOString()];

/** Days of which the phone knows all, or else only the one that begins then. */
const daysWith = (client: QueryClient, time: number) =>
  shownDays(client, { predicate: ({ state }) => !state.isInvalidated }).find(
    ([from, to]) => Date.parse(from) <= time && time < Date.parse(to),
  ) ?? dayFrom(time);

async function knownDays(client: QueryClient, days: Days): Promise<KnownDays> {
  const { events, time_off } = await knownOf(client, calendarRangeQuery(...days));
  return { days, ids: [...events, ...time_off].map(({ id }) => id) };
}

const readDays = ([from, to]: Days, signal?: AbortSignal) =>
  unwrap(api.GET('/calendar', { params: { query: { from, to } }, signal }));

async function readNew({ days, ids }: KnownDays, signal?: AbortSignal) {
  const { events, time_off } = await readDays(days, signal);
  const isNew = ({ id }: { id: string }) => !ids.includes(id);
  return { events: events.filter(isNew), timeOff: time_off.filter(isNew) };
}

export function eventArrival(
  client: QueryClient,
  { calendar_id, kind, title, start }: NewEvent,
): Arrival<CalendarEvent, KnownDays> {
  const at = Date.parse(start);
  return {
    place: 'calendar',
    known: () => knownDays(client, daysWith(client, at)),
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
    const { occurrences } = await readDays(dayFrom(at));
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
  known: () => knownDays(client, daysWith(client, dateOf(start).getTime())),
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
  const [from = '', to = ''] =
    shownDays(client, {
      predicate: ({ state }) => (state.data as CalendarRange | undefined)?.time_off.some(isIt) ?? false,
    })[0] ?? [];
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
  known: () => knownDays(client, shownDays(client, { type: 'active' })[0] ?? dayFrom(Date.now())),
  async find(days, signal) {
    const { events, timeOff } = await readNew(days, signal);
    const read = await client.fetchQuery(quickPreviewQuery(text, zone));
    const isThere = read.time_off
      ? timeOff.some(({ user_id }) => user_id === myId(client))
      : events.some(({ title }) => title === read.draft.title);
    return isThere ? read : undefined;
  },
});
