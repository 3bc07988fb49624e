// Times of usage and limits in words. Times are ISO texts, `now` and durations are milliseconds.
import { dateFormat } from '@/core/hub/time-words';
import type { UsageBucket } from '@/core/hub/usage/records';
import { DAY_MS, HOUR_MS, MINUTE_MS } from '@/lib/durations';

const CLOCK = { hour: '2-digit', minute: '2-digit' } as const;
const DATE = { day: 'numeric', month: 'short' } as const;
const clock = dateFormat(CLOCK);
const weekdayClock = dateFormat({ weekday: 'short', ...CLOCK });
const dateClock = dateFormat({ ...DATE, ...CLOCK });
const date = dateFormat(DATE);
const month = dateFormat({ month: 'short', year: 'numeric' });

/** "<1m", "45m", "1h 30m", "2d 5h". */
export function formatDuration(duration: number): string {
  if (duration < MINUTE_MS) return '<1m';
  const minutes = Math.round(duration / MINUTE_MS);
  if (minutes < 60) return `${minutes}m`;
  if (minutes < 24 * 60) return inTwo(minutes, 60, 'h', 'm');
  return inTwo(Math.round(duration / HOUR_MS), 24, 'd', 'h');
}

function inTwo(amount: number, size: number, large: string, small: string) {
  const rest = amount % size;
  return `${Math.floor(amount / size)}${large}${rest ? ` ${rest}${small}` : ''}`;
}

export const formatDateClock = (time: string) => dateClock(new Date(time));

/** A time that is a few days away at most, with only as much of the date as it needs. */
export function formatSoon(time: string, now = Date.now()): string {
  const at = new Date(time);
  if (at.toDateString() === new Date(now).toDateString()) return clock(at);
  // Within six days each weekday can only mean one day.
  return Math.abs(at.getTime() - now) < 6 * DAY_MS ? weekdayClock(at) : dateClock(at);
}

export function updatedAgo(time: string, now = Date.now()): string {
  const seconds = Math.max(0, Math.floor((now - Date.parse(time)) / 1000));
  if (Number.isNaN(seconds)) return '';
  if (seconds < 60) return `${seconds} s ago`;
  return seconds < 3600 ? `${Math.floor(seconds / 60)} min ago` : `${Math.floor(seconds / 3600)} h ago`;
}

/** What stands under a bar that begins at `time`. */
export function bucketLabel(time: string, bucket: UsageBucket): string {
  const at = new Date(time);
  if (Number.isNaN(at.getTime())) return time;
  switch (bucket) {
    case 'hour':
      return clock(at);
    case 'week':
      return `w/c ${date(at)}`;
    case 'month':
      return month(at);
    default:
      return date(at);
  }
}
