import { dayAndMonth, words } from '@/core/hub/time-words';
import { clock, dayOf, weekdayAndDay } from '@/data/calendar/days';

export const subjectLine = (subject: string) => subject || '(no subject)';

/** "14:05" today, "5 Mar" this year, else "5 Mar 2024". A mail's date is whatever its sender wrote, and may be none. */
export const mailListDate = (when: string, now = new Date()) =>
  words(when, (at) => {
    if (dayOf(at) === dayOf(now)) return clock(at);
    return at.getFullYear() === now.getFullYear() ? dayAndMonth(at) : `${dayAndMonth(at)} ${at.getFullYear()}`;
  });

/** "Tue 5 Mar 2024, 14:05". */
export const mailLongDate = (when: string) =>
  words(when, (at) => `${weekdayAndDay(dayOf(at))} ${at.getFullYear()}, ${clock(at)}`);
