// What the reports on the web work out and say beyond the phone's screens.
import { providerLabel } from '@/data/models/providers';
import { shareOf } from '@/data/usage/figures';
import { capitalised } from '@/lib/capitalised';
import { formatWorkTime } from '@/lib/duration-words';
import { sum } from '@/lib/sum';
import { twoDigits } from '@/lib/two-digits';

import type { ReportBucket } from '../records';
import { busiest } from '../words';

export const hoursOf = (seconds: number) => seconds / 3600;

export const formatHours = (hours: number) => formatWorkTime(hours * 3600);

export const shareOfActive = (part: number, whole: number) => Math.round(shareOf(part, whole));

/** Each bucket's working time as a fraction of the largest. */
export function seriesHeights(series: readonly ReportBucket[]): number[] {
  const top = busiest([series]);
  return series.map(({ working_seconds }) => (top > 0 ? working_seconds / top : 0));
}

export function changeLine(now: number, before: number): string | undefined {
  if (before <= 0) return undefined;
  const change = Math.round(((now - before) / before) * 100);
  if (change === 0) return 'Same as the range before';
  return `${change > 0 ? '+' : '−'}${Math.abs(change)}% on the range before`;
}

export function changeWay(now: number, before: number) {
  if (before <= 0 || now === before) return 'flat';
  return now > before ? 'up' : 'down';
}

export const WEEKDAYS = ['Mon', 'Tue', 'Wed', 'Thu', 'Fri', 'Sat', 'Sun'] as const;

/** A row for each weekday, and in it a cell for each hour. */
type Rhythm = readonly (readonly number[])[];

const HOURS = 24;
const MOSTLY = 0.9;

const onTheHour = (hour: number) => `${twoDigits(hour % HOURS)}:00`;

export const rhythmMax = (grid: Rhythm) => Math.max(0, ...grid.flat());

/** The fewest hours in a row that hold most of the work: "Mostly 09:00–18:00". */
export function rhythmSpan(grid: Rhythm): string | undefined {
  const hours = Array.from({ length: HOURS }, (_, hour) => sum(grid.map((day) => day[hour] ?? 0)));
  const whole = sum(hours);
  if (whole <= 0) return undefined;
  for (let length = 1; length <= HOURS; length++) {
    for (let start = 0; start + length <= HOURS; start++) {
      if (sum(hours.slice(start, start + length)) >= MOSTLY * whole) {
        return `Mostly ${onTheHour(start)}–${onTheHour(start + length)}`;
      }
    }
  }
}

export const DEVICE_KINDS = {
  desktop: 'Desktop app',
  web: 'Browser',
  mobile: 'Phone app',
  runner: 'Agents only',
} as const;

/** `points` are per cent of a limit's window, summed over the range. */
export const limitUsed = ({ points }: { points: number }) =>
  points >= 100 ? `${(points / 100).toFixed(1)} windows' worth` : `${Math.round(points)}% of a window`;

/** "Claude Max". */
export function accountType(provider: string, plan = ''): string {
  const name = providerLabel(provider);
  return plan ? `${name} ${capitalised(plan)}` : name;
}
