// Times in words. A time is an ISO text or milliseconds; what is no time stays as it is.
import { counted } from '@/lib/counted';
import { DAY_MS, HOUR_MS, MINUTE_MS } from '@/lib/durations';

export const UI_LOCALE = 'en-GB';

export type Time = string | number;

/**
 * Writes dates in one form. The format is made when it is first used: that takes a phone milliseconds, and the app would
 * otherwise start with dozens. An empty list of locales is the phone's own language. What is no date, such as
 * an empty field of an answer, gives an empty text.
 */
export function dateFormat(options: Intl.DateTimeFormatOptions, locale: string | string[] = UI_LOCALE) {
  let format: Intl.DateTimeFormat | undefined;
  return (at: Date | number): string =>
    Number.isNaN(Number(at)) ? '' : (format ??= new Intl.DateTimeFormat(locale, options)).format(at);
}

const dateAndTime = dateFormat({ dateStyle: 'medium', timeStyle: 'short' });
const date = dateFormat({ dateStyle: 'medium' });
const dateInUtc = dateFormat({ dateStyle: 'medium', timeZone: 'UTC' });
export const dayAndMonth = dateFormat({ day: 'numeric', month: 'short' });
const timeOfDay = dateFormat({ timeStyle: 'short' });

export function words(time: Time, write: (at: Date) => string): string {
  const at = new Date(time);
  return Number.isNaN(at.getTime()) ? String(time) : write(at);
}

export const formatDateTime = (time: Time) => words(time, dateAndTime);
export const formatTime = (time: Time) => words(time, timeOfDay);

/** Writes a "YYYY-MM-DD" as the same day in every time zone. */
export function formatDay(day: string): string {
  const at = new Date(`${day}T00:00:00Z`);
  return Number.isNaN(at.getTime()) ? day : dateInUtc(at);
}

/** "3 hours ago", "yesterday", "on 5 Mar 2025". */
export const timeAgo = (time: Time, now = Date.now()) =>
  words(time, (at) => {
    const age = now - at.getTime();
    if (age < MINUTE_MS) return 'just now';
    if (age < HOUR_MS) return `${counted(Math.floor(age / MINUTE_MS), 'minute')} ago`;
    if (age < DAY_MS) return `${counted(Math.floor(age / HOUR_MS), 'hour')} ago`;
    if (age < 2 * DAY_MS) return 'yesterday';
    return age < 31 * DAY_MS ? `${counted(Math.floor(age / DAY_MS), 'day')} ago` : `on ${date(at)}`;
  });

/** "now", "5m", "3h", "6d", "2w", "5 Mar". */
export const shortAgo = (time: Time, now = Date.now()) =>
  words(time, (at) => {
    const age = now - at.getTime();
    if (age < MINUTE_MS) return 'now';
    if (age < HOUR_MS) return `${Math.floor(age / MINUTE_MS)}m`;
    if (age < DAY_MS) return `${Math.floor(age / HOUR_MS)}h`;
    if (age < 7 * DAY_MS) return `${Math.floor(age / DAY_MS)}d`;
    return age < 28 * DAY_MS ? `${Math.floor(age / (7 * DAY_MS))}w` : dayAndMonth(at);
  });

/** `shortAgo` within a sentence: "just now", "5m ago", "on 5 Mar". */
export function agoPhrase(time: Time, now = Date.now()): string {
  const ago = shortAgo(time, now);
  if (ago === 'now') return 'just now';
  return /^\d+[a-z]$/.test(ago) ? `${ago} ago` : `on ${ago}`;
}

/**
 * The age of a reading, which is seldom more than some hours: "5 s ago", "1 min ago", "72 h ago". Empty for a text that
 * is no time.
 */
export function updatedAgo(time: string, now = Date.now()): string {
  const seconds = Math.max(0, Math.floor((now - Date.parse(time)) / 1000));
  if (Number.isNaN(seconds)) return '';
  if (seconds < 60) return `${seconds} s ago`;
  return seconds < 3600 ? `${Math.floor(seconds / 60)} min ago` : `${Math.floor(seconds / 3600)} h ago`;
}
