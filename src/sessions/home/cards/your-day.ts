// What the day holds, in a line or two.
import { addDays, clock, dateOf, dayOf } from '@/data/calendar/days';
import { calendarRangeQuery } from '@/data/calendar/queries';
import type { CalendarItem } from '@/data/calendar/items';
import type { CompanyPull } from '@/data/pulls/github/records';
import { inTab } from '@/data/pulls/github/tabs';
import { counted } from '@/lib/counted';
import { dotted } from '@/lib/dotted';

/** Today and tomorrow, and the midnights around them. */
export function homeDays(now: Date) {
  // `to` is the midnight that ends tomorrow. It is found by adding calendar days and not 48 hours,
  // so a day of 23 or 25 hours is still covered exactly.
  const today = dayOf(now);
  return { today, tomorrow: addDays(today, 1), from: dateOf(today), to: dateOf(addDays(today, 2)) };
}

/**
 * Starts from the day and not from the present moment, so the bounds stay the same all day and
 * each caller with the same day asks for the same range.
 */
export function homeRangeQuery(today: string) {
  const { from, to } = homeDays(dateOf(today));
  return calendarRangeQuery(from.toISOString(), to.toISOString());
}

interface TodayGlance {
  title: string;
  detail?: string;
}

const inWords = ({ allDay, start, title }: CalendarItem) => `${allDay ? 'All day:' : clock(start)} ${title}`;

const byStart = (a: CalendarItem, b: CalendarItem) => a.start.getTime() - b.start.getTime();
/**
 * `filter` makes a new array, so sorting in place leaves the caller's list as it was.
 */
const timedIn = (items: CalendarItem[]) => items.filter(({ allDay }) => !allDay).sort(byStart);
const allDayIn = (items: CalendarItem[]) => items.filter(({ allDay }) => allDay);

/** What is on now, else what comes next. */
export function todayGlance(today: CalendarItem[], tomorrow: CalendarItem[], now: number): TodayGlance | undefined {
  // Undefined means that both days are empty. A day whose timed items are all over still gets a
  // title.
  if (today.length === 0 && tomorrow.length === 0) return undefined;
  // An item that ends exactly now is over.
  const timed = timedIn(today).filter(({ end }) => end.getTime() > now);
  const allDay = allDayIn(today);

  // The list is sorted by start, so of several running items the one that began first is named.
  const running = timed.find(({ start }) => start.getTime() <= now);
  if (running) return { title: `Now: ${running.title}`, detail: `Until ${clock(running.end)}` };

  const next = timed[0] ?? allDay[0];
  if (!next) {
    // Timed items go before those that last all day. `first` is undefined when tomorrow is empty,
    // and so is the detail.
    const [first] = [...timedIn(tomorrow), ...allDayIn(tomorrow)];
    return { title: 'Nothing more today', detail: first && `Tomorrow ${inWords(first)}` };
  }
  // What lasts all day is counted only on a day without anything at a certain hour.
  const more = (next.allDay ? allDay : timed).length - 1;
  // With 2 timed items left, `more` is 1 and gives "1 more today". Tomorrow's number includes what
  // lasts all day.
  const detail = [more > 0 && `${more} more today`, tomorrow.length > 0 && `${tomorrow.length} tomorrow`];
  return { title: inWords(next), detail: dotted(...detail) || undefined };
}

export const reviewsForMe = (pulls: CompanyPull[] = [], limit = Infinity) =>
  pulls.filter((pull) => inTab(pull, 'review')).slice(0, limit);

/** "1 issue assigned · 2 reviews" */
export function waitingGlance(issues: number, reviews: number): string | undefined {
  const words = [issues > 0 && `${counted(issues, 'issue')} assigned`, reviews > 0 && counted(reviews, 'review')];
  return dotted(...words) || undefined;
}
