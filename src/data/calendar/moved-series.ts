import { DAY_MS } from '@/lib/durations';

import type { CalendarEvent } from './records';
import { momentAt, wallTime } from './wall-time';

type Span = Pick<CalendarEvent, 'start' | 'end' | 'all_day' | 'time_zone'>;

/** The time zone whose clocks the event follows. */
export const zoneOf = ({ all_day, time_zone }: Pick<Span, 'all_day' | 'time_zone'>) => (all_day ? 'UTC' : time_zone);

/** The months between events that are all on the day of the first one. */
const MONTHS_BETWEEN = new Map([
  ['FREQ=MONTHLY', 1],
  ['FREQ=YEARLY', 12],
]);

/**
 * The start and end of a whole series after one of its events, which began at `old`, was edited. The series moves by as
 * many days and by as much on the clock, not by as many hours: clocks may have changed between its first event and the
 * edited one. Under a new rule the edited event is still one of them.
 */
export function movedSeries(series: Span, old: string, edited: Span & { rrule?: string }) {
  const wall = (time: string, span: Span) => wallTime(Date.parse(time), zoneOf(span));
  const [first, before, now] = [wall(series.start, series), wall(old, series), wall(edited.start, edited)];
  const start = momentAt(firstOf(edited.rrule, first, before, now), zoneOf(edited));
  const length = Date.parse(edited.end) - Date.parse(edited.start);
  return { start: new Date(start).toISOString(), end: new Date(start + length).toISOString() };
}

function firstOf(rule: string | undefined, first: number, before: number, now: number): number {
  if (rule === '') return now;
  const interval = Number(/;INTERVAL=([1-9]\d*)/.exec(rule ?? '')?.[1] ?? 1);
  // All this leaves the events on the day of the first one. A rule may also name that day and its month.
  const months = MONTHS_BETWEEN.get(rule?.replace(/;(INTERVAL|COUNT|UNTIL|WKST|BYMONTH(DAY)?)=\w+(?=;|$)/g, '') ?? '');
  if (months) return earlier(now, monthOf(before) - monthOf(first), months * interval);
  const weeks = rule?.startsWith('FREQ=WEEKLY') ? interval : 1;
  const moved = first + now - before;
  return Math.min(now, moved + ((weekOf(now) - weekOf(moved)) % weeks) * WEEK_MS);
}

const WEEK_MS = 7 * DAY_MS;
/** Weeks begin on Monday, and the first one of 1970 began on a Thursday. */
const weekOf = (wall: number) => Math.floor((wall + 3 * DAY_MS) / WEEK_MS);
const monthOf = (wall: number) => new Date(wall).getUTCFullYear() * 12 + new Date(wall).getUTCMonth();

/** The same day of the month, up to so many months earlier. Not every month has a 31st. */
function earlier(wall: number, months: number, period: number): number {
  const date = new Date(wall);
  date.setUTCMonth(date.getUTCMonth() - (months - (months % period)));
  return date.getUTCDate() === new Date(wall).getUTCDate() ? date.getTime() : earlier(wall, months - period, period);
}
