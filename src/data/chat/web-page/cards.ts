import { clock, dayOf, utcDay, weekdayAndDay } from '@/data/calendar/days';
import type { ChatMessage } from '../records';

/** "Sun 20 Dec, 09:05", and of whole days "Sun 20 Dec". */
export function eventWhen(at: string, allDay: boolean): string {
  const date = new Date(at);
  return allDay ? weekdayAndDay(utcDay(at)) : `${weekdayAndDay(dayOf(date))}, ${clock(date)}`;
}

/** It has more than words. */
export const carriesMore = ({ files = [], cards = [] }: ChatMessage) => files.length + cards.length > 0;
