// Where things stand in the time grid, in points from its top.
import { dayOf, minutesOfDay } from '@/data/calendar/days';
import type { CalendarItem } from '@/data/calendar/items';
import { allDayOn, timedOn } from '@/data/calendar/items';
import { clamp } from '@/lib/clamp';
import { twoDigits } from '@/lib/two-digits';

import { drawnEnd, placeDay } from './place-day';

export const HOUR_HEIGHT = 48;
const DAY_MINUTES = 24 * 60;
const SLOT_MINUTES = 30;

export interface TimedBox {
  item: CalendarItem;
  top: number;
  height: number;
  column: number;
  columns: number;
}

export interface DayColumn {
  day: string;
  allDay: CalendarItem[];
  timed: TimedBox[];
}

export const heightOf = (minutes: number) => (minutes / 60) * HOUR_HEIGHT;

export const dayColumns = (items: CalendarItem[], days: string[]) =>
  days.map((day): DayColumn => {
    const spans = timedOn(items, day).map((item) => ({
      item,
      start: item.firstDay < day ? 0 : minutesOfDay(item.start),
      end: dayOf(item.end) === day ? minutesOfDay(item.end) : DAY_MINUTES,
    }));
    const timed = placeDay(spans).map(({ span, ...place }) => ({
      item: span.item,
      top: heightOf(span.start),
      height: heightOf(drawnEnd(span) - span.start),
      ...place,
    }));
    return { day, allDay: allDayOn(items, day), timed };
  });

export function slotTime(y: number) {
  const slot = Math.floor(y / heightOf(SLOT_MINUTES)) * SLOT_MINUTES;
  const minutes = clamp(slot, 0, DAY_MINUTES - SLOT_MINUTES);
  return `${twoDigits(Math.floor(minutes / 60))}:${twoDigits(minutes % 60)}`;
}
