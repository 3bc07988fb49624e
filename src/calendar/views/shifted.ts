import { addDays, utcMidnight } from '@/data/calendar/days';
import type { CalendarItem } from '@/data/calendar/items';
import type { EventChange } from '@/data/calendar/records';
import { momentAt, wallTime } from '@/data/calendar/wall-time';
import { DAY_MS } from '@/lib/durations';

/** The change that moves one event by this many days. It keeps its time of day, also when clocks change in between. */
export function shifted(item: CalendarItem, days: number): EventChange {
  const zone = item.event?.time_zone ?? '';
  const later = (moment: Date) =>
    new Date(momentAt(wallTime(moment.getTime(), zone) + days * DAY_MS, zone)).toISOString();
  const span = item.allDay
    ? { start: utcMidnight(addDays(item.firstDay, days)), end: utcMidnight(addDays(item.lastDay, days + 1)) }
    : { start: later(item.start), end: later(item.end) };
  return item.recurring ? { ...span, scope: 'this', occurrence_start: item.occurrence } : span;
}
