// The ways in which the form lets an event repeat. Each is one RRULE text (RFC 5545) for the day on which it starts.
import { addDays, dateOf, dayNumber, weekdayLong } from '@/data/calendar/days';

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
const WEEKS = ['first', 'second', 'third', 'fourth'];

const withSuffix = (date: number) => date + ((date < 11 || date > 13 ? ['', 'st', 'nd', 'rd'][date % 10] : '') || 'th');

function choicesOn(day: string): Record<RepeatChoice, { rule: string; label: string }> {
  const code = WEEKDAY_CODES[dateOf(day).getDay()];
  const name = weekdayLong(day);
  const week = Math.ceil(dayNumber(day) / 7);
  const last = addDays(day, 7).slice(0, 7) !== day.slice(0, 7);
  return {
    none: { rule: '', label: 'Does not repeat' },
    daily: { rule: 'FREQ=DAILY', label: 'Every day' },
    weekdays: { rule: 'FREQ=WEEKLY;BYDAY=MO,TU,WE,TH,FR', label: 'Every weekday' },
    weekly: { rule: `FREQ=WEEKLY;BYDAY=${code}`, label: `Every week on ${name}` },
    biweekly: { rule: `FREQ=WEEKLY;INTERVAL=2;BYDAY=${code}`, label: `Every 2 weeks on ${name}` },
    monthly: { rule: 'FREQ=MONTHLY', label: `Every month on the ${withSuffix(dayNumber(day))}` },
    monthlyLast: {
      rule: `FREQ=MONTHLY;BYDAY=${last ? -1 : week}${code}`,
      label: `Every month on the ${last ? 'last' : WEEKS[week - 1]} ${name}`,
    },
    yearly: { rule: 'FREQ=YEARLY', label: 'Every year' },
    custom: { rule: '', label: 'Custom (RRULE)' },
  };
}

export const ruleOf = (choice: RepeatChoice, day: string) => choicesOn(day)[choice].rule;

export const repeatLabel = (choice: RepeatChoice, day: string) => choicesOn(day)[choice].label;

/** Only a rule with exactly a choice's text is that choice. */
function choiceOf(rule: string, day: string): RepeatChoice | undefined {
  const choices = choicesOn(day);
  return REPEATS.find((choice) => choices[choice].rule === rule);
}

export const repeatOf = (rule: string, day: string) =>
  rule === 'FREQ=WEEKLY' ? 'weekly' : (choiceOf(rule, day) ?? 'custom');

/** What was chosen for one day, chosen for another. A custom rule stays as it is. */
export function movedRule(rule: string, from: string, to: string): string {
  const choice = choiceOf(rule, from);
  return choice ? ruleOf(choice, to) : rule;
}
