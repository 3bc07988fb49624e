// The ways in which the form lets an event repeat. Each is one RRULE text (RFC 5545) for the day on which it starts.
import { addDays, dateOf, dayNumber, weekdayLong } from '@/data/calendar/days';
import { DAY_MS } from '@/lib/durations';

export const REPEATS = [
  'none',
  'daily',
  'weekdays',
  'weekly',
  'biweekly',
  'monthly',
  'monthlyLast',
  'yearly',
  'custom',
] as const;
export type RepeatChoice = (typeof REPEATS)[number];

const WEEKDAY_CODES = ['SU', 'MO', 'TU', 'WE', 'TH', 'FR', 'SA'];
/** By the number that a rule gives them: the last is -1. */
const WEEKS = ['', 'first', 'second', 'third', 'fourth', 'last'];

const withSuffix = (date: number) => date + ((date < 11 || date > 13 ? ['', 'st', 'nd', 'rd'][date % 10] : '') || 'th');

const monthNumber = (day: string) => Number(day.slice(5, 7));

const codeOf = (day: string) => WEEKDAY_CODES[dateOf(day).getDay()];

/** The fourth may be the last one as well. A rule that counts goes on counting. */
function weekOf(day: string, rule: string): number {
  const week = Math.ceil(dayNumber(day) / 7);
  const isLast = addDays(day, 7).slice(0, 7) !== day.slice(0, 7);
  return isLast && !(week < 5 && /BYDAY=\d/.test(rule)) ? -1 : week;
}

function choicesOn(day: string, now: string): Record<RepeatChoice, { rule: string; label: string }> {
  const code = codeOf(day);
  const name = weekdayLong(day);
  const week = weekOf(day, now);
  return {
    none: { rule: '', label: 'Does not repeat' },
    daily: { rule: 'FREQ=DAILY', label: 'Every day' },
    weekdays: { rule: 'FREQ=WEEKLY;BYDAY=MO,TU,WE,TH,FR', label: 'Every weekday' },
    weekly: { rule: `FREQ=WEEKLY;BYDAY=${code}`, label: `Every week on ${name}` },
    biweekly: { rule: `FREQ=WEEKLY;INTERVAL=2;BYDAY=${code}`, label: `Every 2 weeks on ${name}` },
    monthly: { rule: 'FREQ=MONTHLY', label: `Every month on the ${withSuffix(dayNumber(day))}` },
    monthlyLast: {
      rule: `FREQ=MONTHLY;BYDAY=${week}${code}`,
      label: `Every month on the ${WEEKS.at(week)} ${name}`,
    },
    yearly: { rule: 'FREQ=YEARLY', label: 'Every year' },
    custom: { rule: '', label: 'Custom (RRULE)' },
  };
}

/** `now` is the rule that the event has. */
export const ruleOf = (choice: RepeatChoice, day: string, now = '') => choicesOn(day, now)[choice].rule;

export const repeatLabel = (choice: RepeatChoice, day: string, now = '') => choicesOn(day, now)[choice].label;

/** Only a rule with exactly a choice's text is that choice. */
export function repeatOf(rule: string, day: string): RepeatChoice {
  const choices = choicesOn(day, rule);
  return rule === 'FREQ=WEEKLY' ? 'weekly' : (REPEATS.find((choice) => choices[choice].rule === rule) ?? 'custom');
}

/**
 * A rule that names only the day or month of its start names the new one, and ends as many days later. One with several days
 * keeps them.
 */
export function movedRule(rule: string, from: string, to: string): string {
  const days = (Date.parse(to) - Date.parse(from)) / DAY_MS;
  return rule
    .replace(/(?<=UNTIL=)\d{8}/, (end) => addDays(end.replace(/(..)(..)$/, '-$1-$2'), days).replaceAll('-', ''))
    .replace(RegExp(`(?<=YEARLY;.*BYMONTH=)${monthNumber(from)}(?=;|$)`), `${monthNumber(to)}`)
    .replace(RegExp(`(?<=BYMONTHDAY=)${dayNumber(from)}(?=;|$)`), `${dayNumber(to)}`)
    .replace(
      RegExp(`(?<=BYDAY=)(${weekOf(from, rule)})?${codeOf(from)}(?=;|$)`),
      (_, week) => `${week ? weekOf(to, rule) : ''}${codeOf(to)}`,
    );
}
