// The views of the calendar: which days each one shows, how far it moves in one step, and its title. Weeks begin on
// Monday, except on a phone, which shows three days from the chosen one.
import { addDays, addMonths, dayTitle, monthTitle, shortDay, weekStart } from './days';

export const VIEWS = ['day', 'week', 'month', 'agenda', 'team'] as const;
export type View = (typeof VIEWS)[number];

export const VIEW_LABELS: Record<View, string> = {
  day: 'Day',
  week: 'Week',
  month: 'Month',
  agenda: 'Agenda',
  team: 'Team',
};

export const AGENDA_DAYS = 30;
export const TEAM_DAYS = 14;
export const PHONE_WEEK_DAYS = 3;

export const LENGTHS: Record<View, number> = { day: 1, week: 7, month: 42, agenda: AGENDA_DAYS, team: TEAM_DAYS };
const STEPS: Record<Exclude<View, 'month'>, number> = { day: 1, week: 7, agenda: 7, team: TEAM_DAYS };

const daysFrom = (day: string, count: number) => Array.from({ length: count }, (_, at) => addDays(day, at));

export function firstDay(view: View, day: string): string {
  if (view === 'day' || view === 'agenda') return day;
  return weekStart(view === 'month' ? `${day.slice(0, 7)}-01` : day);
}

export const daysOf = (view: View, day: string) => daysFrom(firstDay(view, day), LENGTHS[view]);

export const step = (view: View, day: string, count: number) =>
  view === 'month' ? addMonths(day, count) : addDays(day, count * STEPS[view]);

export function titleOf(view: View, day: string): string {
  if (view === 'day') return dayTitle(day);
  if (view === 'month') return monthTitle(day);
  const first = firstDay(view, day);
  const last = addDays(first, LENGTHS[view] - 1);
  const oneMonth = first.slice(0, 7) === last.slice(0, 7);
  return oneMonth ? monthTitle(first) : `${shortDay(first)} – ${shortDay(last)} ${last.slice(0, 4)}`;
}

// What a screen shows, which is a phone or not.

const isPhoneWeek = (view: View, phone: boolean) => phone && view === 'week';

export const shownDays = (view: View, day: string, phone: boolean) =>
  isPhoneWeek(view, phone) ? daysFrom(day, PHONE_WEEK_DAYS) : daysOf(view, day);

export const stepShown = (view: View, day: string, count: number, phone: boolean) =>
  isPhoneWeek(view, phone) ? addDays(day, count * PHONE_WEEK_DAYS) : step(view, day, count);

export const titleShown = (view: View, day: string, phone: boolean) =>
  isPhoneWeek(view, phone) ? `${shortDay(day)} – ${shortDay(addDays(day, PHONE_WEEK_DAYS - 1))}` : titleOf(view, day);
