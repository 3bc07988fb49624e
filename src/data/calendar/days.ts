// The calendar thinks in whole days of the phone's own time zone, written "YYYY-MM-DD" and compared as texts. Days are
// stepped on the calendar, never by 24 hours: where clocks change, a day is longer or shorter.
import { dateFormat } from '@/core/hub/time-words';
import { twoDigits } from '@/lib/two-digits';
import { viewerTimeZone } from '@/lib/viewer-time-zone';

/** Year, month counted from 0, and day of the month. */
function partsOf(day: string): [number, number, number] {
  const [year = 1970, month = 1, date = 1] = day.split('-').map(Number);
  return [year, month - 1, date];
}

export const dayOf = (date: Date) =>
  `${date.getFullYear()}-${twoDigits(date.getMonth() + 1)}-${twoDigits(date.getDate())}`;

export const localToday = (now = Date.now()) => dayOf(new Date(now));

/** The midnight with which the day begins. */
export const dateOf = (day: string) => new Date(...partsOf(day));

export function addDays(day: string, count: number): string {
  const [year, month, date] = partsOf(day);
  return dayOf(new Date(year, month, date + count));
}

/** The same day of another month, or the last one of a shorter month. */
export function addMonths(day: string, count: number): string {
  const [year, month, date] = partsOf(day);
  const last = new Date(year, month + count + 1, 0);
  return dayOf(new Date(last.getFullYear(), last.getMonth(), Math.min(date, last.getDate())));
}

/** The Monday on or before the day. */
export const weekStart = (day: string) => addDays(day, -((dateOf(day).getDay() + 6) % 7));

export const dayNumber = (day: string) => partsOf(day)[2];

/** Checks the form only: "2026-02-30" passes, and counts as the 2nd of March. */
export const isDay = (value: unknown): value is string =>
  typeof value === 'string' && /^\d{4}-\d{2}-\d{2}$/.test(value);

/** The day that a link names, or the day of `now` when it names none. */
export const dayOr = (wanted: string | undefined, now: Date) => dayOf(isDay(wanted) ? dateOf(wanted) : now);

// Words

/** The formats count in UTC, so that they don't depend on where the phone is. */
function dayWords(options: Intl.DateTimeFormatOptions) {
  const format = dateFormat({ ...options, timeZone: 'UTC' });
  return (day: string) => format(Date.UTC(...partsOf(day)));
}

export const weekdayLong = dayWords({ weekday: 'long' });
const dayAndMonth = dayWords({ day: 'numeric', month: 'long' });
/** "Sunday 20 December". In two formats: some phones put a comma into a single one. */
export const dayTitle = (day: string) => `${weekdayLong(day)} ${dayAndMonth(day)}`;
/** "December 2026" */
export const monthTitle = dayWords({ month: 'long', year: 'numeric' });
/** "20 Dec" */
export const shortDay = dayWords({ day: 'numeric', month: 'short' });
/** "Sun" */
export const weekdayShort = dayWords({ weekday: 'short' });
/** "Sun 20 Dec". In two formats: some phones put a comma into a single one. */
export const weekdayAndDay = (day: string) => `${weekdayShort(day)} ${shortDay(day)}`;
/** "Sun 20 Dec – Tue 22 Dec" */
export const dayRange = (first: string, last: string) =>
  first === last ? weekdayAndDay(first) : `${weekdayAndDay(first)} – ${weekdayAndDay(last)}`;

// Times of day

/** The zone in which this phone sets its events. */
export const ownZone = viewerTimeZone;

export const minutesOfDay = (date: Date) => date.getHours() * 60 + date.getMinutes();

export function atMinutes(day: string, minutes: number): Date {
  const date = dateOf(day);
  date.setMinutes(minutes);
  return date;
}

/** "09:05" */
export const clock = (date: Date) => `${twoDigits(date.getHours())}:${twoDigits(date.getMinutes())}`;

/** "09:05 – 10:00" */
export const timeRange = (start: Date, end: Date) =>
  start.getTime() === end.getTime() ? clock(start) : `${clock(start)} – ${clock(end)}`;

// The hub keeps what takes whole days from one midnight UTC to another.

/** The day as the text names it, whatever day it is where the phone is. */
export const utcDay = (time: string) => time.slice(0, 10);

export const utcMidnight = (day: string) => `${day}T00:00:00Z`;
