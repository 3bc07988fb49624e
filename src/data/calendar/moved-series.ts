import { DAY_MS } from '@/lib/durations';

import type { CalendarEvent } from './records';
import { momentAt, wallTime } from './wall-time';

type Span = Pick<CalendarEvent, 'start' | 'end' | 'all_day' | 'time_zone'>;

/** The time zone whose clocks the event follows. */
export const zoneOf = ({ all_day, time_zone }: Pick<Span, 'all_day' | 'time_zone'>) => (all_day ? 'UTC' : time_zone);

/** The months between events that are all on the same day of their month, or on the same weekday of the same week. */
const MONTHS_BETWEEN = new Map([
  ['FREQ=MONTHLY', 1],
  ['FREQ=YEARLY', 12],
]);
/** What such a rule may say as well. */
const OF_ONE_DAY = /;((INTERVAL|COUNT|UNTIL|WKST|BYMONTH(DAY)?)=\w+|BYDAY=-?\d\w\w)(?=;|$)/g;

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
  const week = Number(/;BYDAY=(-?\d)/.exec(rule ?? '')?.[1] ?? 0);
  const months = MONTHS_BETWEEN.get(rule?.replace(OF_ONE_DAY, '') ?? '');
  if (months) return earlier(now, monthOf(before) - monthOf(first), months * interval, week);
  const weeks = rule?.startsWith('FREQ=WEEKLY') ? interval : 1;
  const moved = first + now - before;
  return Math.min(now, moved + ((weekOf(now) - weekOf(moved)) % weeks) * WEEK_MS);
}

const WEEK_MS = 7 * DAY_MS;
/** Weeks begin on Monday, and the first one of 1970 began on a Thursday. */
const weekOf = (wall: number) => Math.floor((wall + 3 * DAY_MS) / WEEK_MS);
const monthOf = (wall: number) => new Date(wall).getUTCFullYear() * 12 + new Date(wall).getUTCMonth();

/** The same day up to so many months earlier. Not every month has a 31st, or a fifth Tuesday. */
function earlier(wall: number, months: number, period: number, week: number): number {
  const back = months - (months % period);
  if (back <= 0) return wall;
  const month = new Date(wall).getUTCMonth() - back;
  const day = week === 0 ? new Date(wall).setUTCMonth(month) : inWeek(wall, month, week);
  return monthOf(day) === monthOf(wall) - back ? day : earlier(wall, months - period, period, week);
}

/** The same weekday in another month: its second one, or with -1 its last. */
function inWeek(wall: number, month: number, week: number): number {
  const begin = new Date(wall).setUTCMonth(week < 0 ? month + 1 : month, 7 * week + (week < 0 ? 1 : -6));
  return begin + ((new Date(wall).getUTCDay() - new Date(begin).getUTCDay() + 7) % 7) * DAY_MS;
}
