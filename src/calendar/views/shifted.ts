import { addDays, utcMidnight } from '@/data/calendar/days';
import type { CalendarItem } from '@/data/calendar/items';
import type { EventChange } from '@/data/calendar/records';
import { DAY_MS } from '@/lib/durations';

/** The change that moves one event by this many days. For an event with a time of day, a day is 24 hours. */
export function shifted(item: CalendarItem, days: number): EventChange {
  const later = (moment: Date) => new Date(moment.getTime() + days * DAY_MS).toISOString();
  const span = item.allDay
    ? { start: utcMidnight(addDays(item.firstDay, days)), end: utcMidnight(addDays(item.lastDay, days + 1)) }
    : { start: later(item.start), end: later(item.end) };
  return item.recurring ? { ...span, scope: 'this', occurrence_start: item.occurrence } : span;
}
