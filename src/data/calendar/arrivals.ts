// How the hub is asked for a new event or time off whose answer was lost, also when it was made from plain words.
import type { QueryClient, QueryFilters } from '@tanstack/react-query';

import type { Arrival } from '@/core/hub/changes/arrival';
import { ARRIVED, lasting, newAmong, nowSays, readAnew } from '@/core/hub/changes/arrival';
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

const rangesIn = (client: QueryClient, filters: QueryFilters) =>
  client
    .getQueryCache()
    .findAll({ ...filters, queryKey: calendarKeys.ranges })
    .map(({ queryKey }) => queryKey.slice(2) as [from: string, to: string]);

const dayFrom = (time: number) =>
  calendarRangeQuery(new Date(time).toISOString(), new Date(time + DAY_MS).toISOString());

/** Days of which the phone knows all, or else only the one that begins then. */
function daysWith(client: QueryClient, time: number) {
  const known = rangesIn(client, { predicate: ({ state }) => !state.isInvalidated });
  const range = known.find(([from, to]) => Date.parse(from) <= time && time < Date.parse(to));
  return range ? calendarRangeQuery(...range) : dayFrom(time);
}

export const eventArrival = lasting(
  'event',
  (client, { calendar_id, kind, title, start }: NewEvent): Arrival<CalendarEvent, string[]> => {
    const at = Date.parse(start);
    const isIt = (one: CalendarEvent) =>
      one.calendar_id === calendar_id && one.kind === kind && one.title === title && Date.parse(one.start) === at;
    return { ...newAmong(client, daysWith(client, at), ({ events }) => events, isIt), address: 'calendar' };
  },
);

/**
 * Finds a change of one event of a series, or of all from there on. When it has been made, the series has no event at
 * that time any more.
 */
export const partArrival = lasting(
  'part of a series',
  (client, series: string, occurrence: string): Arrival<unknown> => ({
    address: `series ${series}`,
    known: () => null,
    async find() {
      const at = Date.parse(occurrence);
      const { occurrences } = await readAnew(client, dayFrom(at));
      return occurrences.some(({ event_id, start }) => event_id === series && Date.parse(start) === at)
        ? undefined
        : ARRIVED;
    },
  }),
);

export const timeOffArrival = lasting(
  'time off',
  (client, { kind, start, end, note }: TimeOffRequest): Arrival<TimeOff, string[]> => {
    const isIt = (one: TimeOff) =>
      one.user_id === myId(client) &&
      one.kind === kind &&
      one.start === start &&
      one.end === end &&
      one.note.trim() === note.trim();
    const days = daysWith(client, dateOf(start).getTime());
    return { ...newAmong(client, days, ({ time_off }) => time_off, isIt), address: 'time off' };
  },
);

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
  const wasSeen = (range?: CalendarRange) => range?.time_off.some(isIt) ?? false;
  const [[from, to] = ['', '']] = rangesIn(client, { predicate: ({ state }) => wasSeen(state.data as CalendarRange) });
  return nowSays(client, calendarRangeQuery(from, to), ({ time_off }) =>
    // Somebody else may have decided the same in other words.
    time_off.find(
      (one) => isIt(one) && one.status === DECIDED[decision] && (!note || one.decision_note.trim() === note.trim()),
    ),
  );
}

/** Looks for the event on the days that are shown: only the hub knows which day the words mean. */
export const quickArrival = (client: QueryClient, words: PlainWords) =>
  arrivalOfWords(client, words, rangesIn(client, { type: 'active' })[0]);

const arrivalOfWords = lasting(
  'plain words',
  (client, { text, zone }: PlainWords, shown?: [from: string, to: string]): Arrival<QuickAdd, string[]> => {
    const addedAs = (read?: QuickAdd) =>
      newAmong(
        client,
        shown ? calendarRangeQuery(...shown) : dayFrom(Date.now()),
        ({ events, time_off }) => [...events, ...time_off],
        (one) =>
          'title' in one
            ? !read?.time_off && one.title === read?.draft.title
            : !!read?.time_off && one.user_id === myId(client),
      );
    return {
      address: 'calendar in plain words',
      known: addedAs().known,
      async find(known) {
        const read = await client.fetchQuery(quickPreviewQuery(text, zone));
        return (await addedAs(read).find(known)) && read;
      },
    };
  },
);
