// Until when a session can be snoozed: a length in minutes, or a moment with a name.
import { counted } from '@/lib/counted';
import { MINUTE_MS } from '@/lib/durations';

export const SNOOZE_CHOICES = ['hour', 'evening', 'morning', 'week'] as const;
export type SnoozeChoice = (typeof SNOOZE_CHOICES)[number];

/** The moments that are offered beside the person's own lengths. */
export const SNOOZE_MOMENTS = ['evening', 'morning', 'week'] as const satisfies SnoozeChoice[];

export const SNOOZE_LABELS: Record<SnoozeChoice, string> = {
  hour: '1 hour',
  evening: 'This evening',
  morning: 'Tomorrow morning',
  week: 'Next week',
};

const HOUR = 60;
const DAY = 24 * HOUR;
const WEEK = 7 * DAY;

/** A length in the largest unit that it is a whole number of. Parts of an hour stay minutes. */
export function snoozeLabel(minutes: number): string {
  if (minutes % WEEK === 0) return counted(minutes / WEEK, 'week');
  if (minutes % DAY === 0) return counted(minutes / DAY, 'day');
  return minutes % HOUR === 0 ? counted(minutes / HOUR, 'hour') : counted(minutes, 'minute');
}

export function snoozeUntil(choice: SnoozeChoice | number, now: Date): Date {
  if (typeof choice === 'number') return new Date(now.getTime() + choice * MINUTE_MS);
  switch (choice) {
    case 'hour':
      return snoozeUntil(HOUR, now);
    case 'evening': {
      const today = onDay(now, 0, 18);
      return today > now ? today : onDay(now, 1, 18);
    }
    case 'morning':
      return onDay(now, 1, 9);
    case 'week':
      // The next Monday; on a Monday the one after.
      return onDay(now, (8 - now.getDay()) % 7 || 7, 9);
  }
}

/** That hour on the phone's clock, so many days later, even if the clocks change in between. */
const onDay = (now: Date, days: number, hour: number) =>
  new Date(now.getFullYear(), now.getMonth(), now.getDate() + days, hour);
