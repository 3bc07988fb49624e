// How the messages of a conversation stand together: by day, and under one header while the same author goes on writing.
import { addDays, dayOf, weekdayAndDay } from '@/data/calendar/days';

import type { ChatMessage } from './records';

/** The longest gap between two messages under one header. */
export const GROUP_WINDOW_MS = 300_000;

/** An ISO text or milliseconds. */
type Time = string | number;

export const sameDay = (a: Time, b: Time) => dayOf(new Date(a)) === dayOf(new Date(b));

export function continuesGroup(previous: ChatMessage | undefined, message: ChatMessage): boolean {
  if (!previous || previous.deleted || message.deleted) return false;
  // One that is still being sent may have a time from shortly before.
  const gap = Math.abs(Date.parse(message.created_at) - Date.parse(previous.created_at));
  return (
    previous.author_id === message.author_id &&
    previous.via === message.via &&
    agentOf(previous) === agentOf(message) &&
    gap <= GROUP_WINDOW_MS &&
    sameDay(previous.created_at, message.created_at)
  );
}

const agentOf = ({ author_agent }: ChatMessage) => author_agent?.id || author_agent?.name;

/** "Today", "Yesterday", "Mon 3 Mar", "Tue 31 Dec 2024". */
export function dayLabel(at: Time, now = Date.now()): string {
  const day = dayOf(new Date(at));
  const today = dayOf(new Date(now));
  if (day === today) return 'Today';
  if (day === addDays(today, -1)) return 'Yesterday';
  const words = weekdayAndDay(day);
  const year = day.slice(0, 4);
  return year === today.slice(0, 4) ? words : `${words} ${year}`;
}

/** The words of the divider above a message, when it is the first of its day. */
export function dayStartLabel(
  messages: Pick<ChatMessage, 'created_at'>[],
  index: number,
  now?: number,
): string | undefined {
  const message = messages[index];
  const before = messages[index - 1];
  if (!message || (before && sameDay(before.created_at, message.created_at))) return undefined;
  return dayLabel(message.created_at, now);
}
