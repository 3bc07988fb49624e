import { addDays, dayTitle, timeRange } from '@/data/calendar/days';
import type { CalendarItem } from '@/data/calendar/items';
import { itemsOn } from '@/data/calendar/items';
import { dotted } from '@/lib/dotted';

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

/** What stands under an item's title. */
export function itemLine({ kind, allDay, start, end, pending, deadline, event, timeOff }: CalendarItem) {
  const when = allDay ? 'All day' : timeRange(start, end);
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
