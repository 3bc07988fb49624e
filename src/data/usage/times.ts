// Times of usage and limits in words. Times are ISO texts, `now` is in milliseconds.
import { dateFormat } from '@/core/hub/time-words';
import type { UsageBucket } from '@/core/hub/usage/records';
import { DAY_MS } from '@/lib/durations';

const CLOCK = { hour: '2-digit', minute: '2-digit' } as const;
const DATE = { day: 'numeric', month: 'short' } as const;
const clock = dateFormat(CLOCK);
const weekdayClock = dateFormat({ weekday: 'short', ...CLOCK });
const dateClock = dateFormat({ ...DATE, ...CLOCK });
const date = dateFormat(DATE);
const month = dateFormat({ month: 'short', year: 'numeric' });

export const formatDateClock = (time: string) => dateClock(new Date(time));

/** A time that is a few days away at most, with only as much of the date as it needs. */
export function formatSoon(time: string, now = Date.now()): string {
  const at = new Date(time);
  if (at.toDateString() === new Date(now).toDateString()) return clock(at);
  // Within six days each weekday can only mean one day.
  return Math.abs(at.getTime() - now) < 6 * DAY_MS ? weekdayClock(at) : dateClock(at);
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
