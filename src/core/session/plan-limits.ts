// How much of an agent account's plan is used.
import { capitalised } from '@/lib/capitalised';
import { clamp } from '@/lib/clamp';

import type { LimitNote } from './log/log-facts';

/** One window of use that the account's plan limits, as the hub sends it. */
export interface PlanLimit {
  kind: string;
  /** What the limit holds for, such as one model. Without it, the limit holds for everything. */
  label?: string;
  percent: number;
  resets_at?: string;
}

const NAMES = new Map([
  ['five_hour', '5-hour'],
  ['session', 'Current session'],
  ['weekly_all', 'Weekly, all models'],
  ['weekly_scoped', 'Weekly'],
  ['weekly_opus', 'Weekly Opus'],
  ['weekly_sonnet', 'Weekly Sonnet'],
  ['seven_day', 'Weekly'],
]);

export function limitName({ kind, label }: PlanLimit): string {
  const words = kind.replaceAll('_', ' ');
  const name = NAMES.get(kind) ?? capitalised(words);
  return label ? `${name} (${label})` : name;
}

/** The fullest limit in percent; from the log's own note when the account reports none. */
export function planPercent(limits: PlanLimit[] | null | undefined, note: LimitNote | undefined): number | null {
  if (limits?.length) return wholePercent(Math.max(...limits.map(({ percent }) => percent)));
  return note ? wholePercent(note.utilization * 100) : null;
}

const wholePercent = (percent: number) => Math.round(clamp(percent, 0, 100));
