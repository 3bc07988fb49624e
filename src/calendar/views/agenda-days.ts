import { addDays, clock, dayTitle, timeRange } from '@/data/calendar/days';
import type { CalendarItem } from '@/data/calendar/items';
import { itemsOn } from '@/data/calendar/items';
import { dotted } from '@/lib/dotted';
import { spoken } from '@/lib/spoken';

export interface AgendaDay {
  day: string;
  title: string;
  items: CalendarItem[];
}

/** Leaves out days without events. */
export function agendaDays(all: CalendarItem[], days: string[], today: string): AgendaDay[] {
  const tomorrow = addDays(today, 1);
  return days.flatMap((day) => {
    const items = itemsOn(all, day);
    if (items.length === 0) return [];
    return { day, title: dotted(day === today && 'Today', day === tomorrow && 'Tomorrow', dayTitle(day)), items };
  });
}

/** An item's times as they concern one of its days. */
function timesOn(day: string, { allDay, start, end, firstDay, lastDay }: CalendarItem) {
  if (allDay || (firstDay < day && day < lastDay)) return 'All day';
  return firstDay < day ? `until ${clock(end)}` : timeRange(start, end);
}

/** What stands under an item's title, below the heading of a day. */
export function itemLine(item: CalendarItem, day = item.firstDay) {
  const { kind, pending, deadline, event, timeOff } = item;
  const when = timesOn(day, item);
  switch (kind) {
    case 'deadline':
      return dotted(when, deadline?.project_key ? `due in ${deadline.project_key}` : 'due');
    case 'timeoff':
      if (pending) return 'Waiting for approval';
      return timeOff && timeOff.status !== 'approved' ? when : 'Off';
    case 'holiday':
      return 'Holiday';
    case 'event':
      return dotted(when, event?.location, event?.repeat_text);
  }
}

/** For a screen reader, where only an item's place tells its day and time. */
export const itemSpoken = (item: CalendarItem, day: string) => spoken(item.title, dayTitle(day), timesOn(day, item));
