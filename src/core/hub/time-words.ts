// Times in words, the same on every screen. A time is an ISO text or milliseconds; what is no time stays as it is.
import type { Preferences } from '@/core/hub/preferences/records';

export const UI_LOCALE = 'en-GB';

const MINUTE = 60_000;
const HOUR = 60 * MINUTE;
const DAY = 24 * HOUR;

type Time = string | number;

// Made once: making a format takes a phone milliseconds.
const dateAndTime = new Intl.DateTimeFormat(UI_LOCALE, { dateStyle: 'medium', timeStyle: 'short' });
const date = new Intl.DateTimeFormat(UI_LOCALE, { dateStyle: 'medium' });
const dateInUtc = new Intl.DateTimeFormat(UI_LOCALE, { dateStyle: 'medium', timeZone: 'UTC' });
const dayAndMonth = new Intl.DateTimeFormat(UI_LOCALE, { day: 'numeric', month: 'short' });
const timeOfDay = new Intl.DateTimeFormat(UI_LOCALE, { timeStyle: 'short' });
// The person's own clock follows the phone's language.
const clock24 = new Intl.DateTimeFormat(undefined, { hour: '2-digit', minute: '2-digit', hourCycle: 'h23' });
const clock12 = new Intl.DateTimeFormat(undefined, { hour: 'numeric', minute: '2-digit', hourCycle: 'h12' });

function words(time: Time, write: (at: Date) => string): string {
  const at = new Date(time);
  return Number.isNaN(at.getTime()) ? String(time) : write(at);
}

export const formatDateTime = (time: Time) => words(time, (at) => dateAndTime.format(at));
export const formatTime = (time: Time) => words(time, (at) => timeOfDay.format(at));

/** Writes a "YYYY-MM-DD" as the same day in every time zone. */
export function formatDay(day: string): string {
  const at = new Date(`${day}T00:00:00Z`);
  return Number.isNaN(at.getTime()) ? day : dateInUtc.format(at);
}

/** "3 hours ago", "yesterday", "on 5 Mar 2025". */
export const timeAgo = (time: Time, now = Date.now()) =>
  words(time, (at) => {
    const age = now - at.getTime();
    if (age < MINUTE) return 'just now';
    if (age < HOUR) return `${count(age / MINUTE, 'minute')} ago`;
    if (age < DAY) return `${count(age / HOUR, 'hour')} ago`;
    if (age < 2 * DAY) return 'yesterday';
    return age < 31 * DAY ? `${count(age / DAY, 'day')} ago` : `on ${date.format(at)}`;
  });

function count(amount: number, unit: string) {
  const whole = Math.floor(amount);
  return `${whole} ${unit}${whole === 1 ? '' : 's'}`;
}

/** "now", "5m", "3h", "6d", "2w", "5 Mar". */
export const shortAgo = (time: Time, now = Date.now()) =>
  words(time, (at) => {
    const age = now - at.getTime();
    if (age < MINUTE) return 'now';
    if (age < HOUR) return `${Math.floor(age / MINUTE)}m`;
    if (age < DAY) return `${Math.floor(age / HOUR)}h`;
    if (age < 7 * DAY) return `${Math.floor(age / DAY)}d`;
    return age < 28 * DAY ? `${Math.floor(age / (7 * DAY))}w` : dayAndMonth.format(at);
  });

/** The moment as the person likes to read times. */
export function shortMoment(time: Time, clock: Preferences['timestamps'], now = Date.now()): string {
  if (clock === 'relative') return shortAgo(time, now);
  return words(time, (at) => {
    const clockTime = (clock === 'clock_24' ? clock24 : clock12).format(at);
    const today = at.toDateString() === new Date(now).toDateString();
    return today ? clockTime : `${dayAndMonth.format(at)} ${clockTime}`;
  });
}
