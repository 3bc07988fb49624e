// What happens when runs pile up, cost too much or find their device offline.
import { capitalised } from '@/lib/capitalised';

import type { Automation } from './records';
import { typedNumber } from './typed-number';

/**
 * `value` is what is saved and `label` what people read. `rulesInWords` reuses the labels, so new
 * wording shows up there too.
 */
export const CONCURRENCY_CHOICES = [
  { value: 'parallel', label: 'Run both' },
  { value: 'skip', label: 'Skip the new one' },
  { value: 'queue', label: 'Wait for the old one to finish' },
  { value: 'replace', label: 'Cancel the old one' },
] as const;

export const MISSED_CHOICES = [
  { value: 'wait', label: 'Wait for it' },
  { value: 'other', label: 'Use another of my devices' },
  { value: 'skip', label: 'Skip the run' },
] as const;

/**
 * Only used for wording: an empty field is saved as 0, which stands for the default. The sentence
 * for default rules spells out the 30 itself, so the two change together.
 */
export const DEFAULT_MAX_PER_HOUR = 30;
export const DEFAULT_WAIT_HOURS = '12';

/** The rules as their form holds them. */
export const DEFAULT_RULES = {
  concurrency: 'parallel',
  maxPerHour: '',
  /** Dollars a month. */
  budget: '',
  missed: 'wait',
  waitHours: DEFAULT_WAIT_HOURS,
};

/**
 * The fields widen to plain strings, so a value that is not among the choices still fits.
 */
export type RulesDraft = typeof DEFAULT_RULES;

type Rules = Pick<Automation, 'concurrency' | 'max_per_hour' | 'budget_usd' | 'missed' | 'wait_minutes'>;

/**
 * The way back from `ruleInputOf`. A limit of 0 and a budget of null become empty fields. Minutes
 * are shown in tenths of an hour: 90 / 6 = 15 gives "1.5", and 100 is rounded to "1.7".
 */
export const rulesOf = ({
  concurrency = DEFAULT_RULES.concurrency,
  max_per_hour,
  budget_usd,
  missed = DEFAULT_RULES.missed,
  wait_minutes,
}: Partial<Rules>): RulesDraft => ({
  concurrency,
  maxPerHour: max_per_hour ? String(max_per_hour) : '',
  budget: String(budget_usd ?? ''),
  missed,
  waitHours: wait_minutes ? String(Math.round(wait_minutes / 6) / 10) : DEFAULT_WAIT_HOURS,
});

/**
 * Fields that hold no usable number fall back to 0 runs, no budget and 12 hours. Hours are saved
 * as whole minutes.
 */
export const ruleInputOf = ({ concurrency, maxPerHour, budget, missed, waitHours }: RulesDraft): Rules => ({
  concurrency,
  max_per_hour: Math.floor(typedNumber(maxPerHour) ?? 0),
  budget_usd: typedNumber(budget) ?? null,
  missed,
  wait_minutes: Math.round((typedNumber(waitHours) ?? Number(DEFAULT_WAIT_HOURS)) * 60),
});

/**
 * Compares what was typed, not what it means: "30" runs an hour is not the default, although the
 * limit is the same.
 */
export const rulesAreDefault = ({ concurrency, maxPerHour, budget, missed, waitHours }: RulesDraft) =>
  concurrency === DEFAULT_RULES.concurrency &&
  maxPerHour.trim() === '' &&
  budget.trim() === '' &&
  missed === DEFAULT_RULES.missed &&
  waitHours === DEFAULT_WAIT_HOURS;

/**
 * "wait" is left out on purpose, so the usual choice adds no words.
 */
const MISSED_WORDS = new Map([
  ['skip', 'skips when offline'],
  ['other', 'another device when offline'],
]);

export function rulesInWords(rules: RulesDraft): string {
  if (rulesAreDefault(rules)) return 'Runs side by side, up to 30 an hour, no budget';
  // Parts that are empty or undefined fall out before joining, so no stray commas remain.
  const words = [
    CONCURRENCY_CHOICES.find(({ value }) => value === rules.concurrency)?.label.toLowerCase() ?? '',
    `${rules.maxPerHour.trim() || DEFAULT_MAX_PER_HOUR} an hour`,
    rules.budget.trim() && `$${rules.budget.trim()} a month`,
    MISSED_WORDS.get(rules.missed),
  ]
    .filter(Boolean)
    .join(', ');
  // The first label was put in lower case, so the capital is set again once the parts are joined.
  return capitalised(words);
}

/** "$4.50", "$12" */
export const dollars = (amount: number) => `$${amount < 10 ? amount.toFixed(2) : Math.round(amount)}`;
