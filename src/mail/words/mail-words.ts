// Subjects and dates as mail shows them.
import { dateFormat } from '@/core/hub/time-words';
import { clock, dayOf, weekdayAndDay } from '@/data/calendar/days';

const dayAndMonth = dateFormat({ day: 'numeric', month: 'short' });

export const subjectLine = (subject: string) => subject || '(no subject)';

/** "14:05" today, "5 Mar" this year, else "5 Mar 2024". A mail's date is whatever its sender wrote, and may be none. */
export function mailListDate(when: string, now = new Date()): string {
  const at = new Date(when);
  if (Number.isNaN(at.getTime())) return when;
  if (dayOf(at) === dayOf(now)) return clock(at);
  return at.getFullYear() === now.getFullYear() ? dayAndMonth(at) : `${dayAndMonth(at)} ${at.getFullYear()}`;
}

/** "Tue 5 Mar 2024, 14:05". */
export function mailLongDate(when: string): string {
  const at = new Date(when);
  return Number.isNaN(at.getTime()) ? when : `${weekdayAndDay(dayOf(at))} ${at.getFullYear()}, ${clock(at)}`;
}
