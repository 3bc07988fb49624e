/*
 * Turns what the hub sends about agents into words and tones. The tables translate single codes,
 * and looking up an unknown code in one of the maps gives undefined, which the caller has to
 * handle. The functions build whole lines from a record; name lookups and the present time are
 * handed in, so they depend on no cache and can be run with fixed values. The wording of schedules
 * and next times comes from the automations' helpers, so agents and automations read alike.
 */
import { nextInWords, whenInWords } from '@/data/automations/schedule-words';
import { listed } from '@/lib/listed';

import type { AgentHeartbeat, CustomAgent } from './records';

// The texts in these tables come from the hub, which may know more of them than the app.

export const AGENT_STATUS: ReadonlyMap<string, { label: string; tone: 'accent' | 'neutral' | 'warning' }> = new Map([
  ['working', { label: 'Working', tone: 'accent' }],
  ['idle', { label: 'Idle', tone: 'neutral' }],
  ['paused', { label: 'Paused', tone: 'warning' }],
  ['over_budget', { label: 'Paused: budget spent', tone: 'warning' }],
  ['retired', { label: 'Retired', tone: 'warning' }],
]);

/**
 * How loudly an outcome is shown. A wake that found nothing to do is "quiet", one that met an
 * offline device is "warn", and a failed one is "bad".
 */
export type BeatTone = 'ok' | 'quiet' | 'warn' | 'bad';

/** What became of a wake. */
export const BEAT_STATUS: ReadonlyMap<string, { label: string; tone: BeatTone }> = new Map([
  ['pending', { label: 'Waking', tone: 'quiet' }],
  ['started', { label: 'Worked', tone: 'ok' }],
  ['sent', { label: 'Worked', tone: 'ok' }],
  ['missed', { label: 'Device offline', tone: 'warn' }],
  ['caught_up', { label: 'Device was offline, woke later', tone: 'quiet' }],
  ['failed', { label: 'Failed', tone: 'bad' }],
  ['refused', { label: 'Refused', tone: 'bad' }],
  ['delivered', { label: 'Delivered', tone: 'ok' }],
  ['filtered', { label: 'Skipped', tone: 'quiet' }],
  ['idle', { label: 'Nothing to do', tone: 'quiet' }],
  ['busy', { label: 'Busy: as many sessions as it may', tone: 'quiet' }],
  ['over_budget', { label: 'Over budget: did not wake', tone: 'warn' }],
  ['paused', { label: 'Paused', tone: 'warn' }],
  ['queued', { label: 'Waiting for a free place', tone: 'quiet' }],
  ['running', { label: 'Working', tone: 'ok' }],
  ['waiting', { label: 'Waiting', tone: 'warn' }],
  ['succeeded', { label: 'Worked', tone: 'ok' }],
  ['cancelled', { label: 'Cancelled', tone: 'quiet' }],
  ['skipped', { label: 'Skipped: still working on the last one', tone: 'quiet' }],
  ['expired', { label: 'Device stayed offline', tone: 'warn' }],
  ['limited', { label: 'Held back: too many wakes an hour', tone: 'warn' }],
]);

/** What woke an agent. */
export const BEAT_SOURCE: ReadonlyMap<string, string> = new Map([
  ['schedule', 'Heartbeat'],
  ['manual', 'Wake now'],
  ['event', 'Assigned'],
  ['webhook', 'Webhook'],
  ['catch_up', 'Catch-up'],
  ['rerun', 'Woken again'],
]);

/** How freely an agent works. Sessions have the same modes in another order and in other words, see `MODES`. */
export const AGENT_MODES = [
  { value: 'ask', label: 'Ask', hint: 'Anything risky waits for a person. Safe for heartbeats.' },
  { value: 'plan', label: 'Plan', hint: 'Reads and proposes a plan; changes nothing.' },
  { value: 'accept_edits', label: 'Edits', hint: 'Edits files freely; commands wait for a person.' },
  { value: 'auto', label: 'Auto', hint: 'Asks only when it judges it should.' },
  { value: 'full', label: 'Full', hint: 'Never asks. Only for work you would let run alone.' },
] as const;

/**
 * A mode missing from the table is shown as the hub wrote it: "accept_edits" reads "Edits", "wild"
 * stays "wild".
 */
export const modeLabel = (mode: string) => AGENT_MODES.find(({ value }) => value === mode)?.label ?? mode;

/**
 * Stands in for an empty list. `listed` gives an empty text when there are no names, and the `||`
 * in the lines below then falls through to this.
 */
const NOBODY = 'nobody yet';

/** Names the people or projects through the functions that are given. */
export function answersLine(
  { answers_to, answer_user_ids, answer_project_ids }: CustomAgent,
  personOf: (id: string) => string,
  projectOf: (id: string) => string,
): string {
  // The id lists are not looked at here, even when they still hold something.
  if (answers_to === 'company') return 'Answers to everyone';
  if (answers_to === 'projects')
    return `Answers to the people of ${listed(answer_project_ids.map(projectOf)) || NOBODY}`;
  // This is reached for "people", and also for a value that the app does not know.
  return `Answers to ${listed(answer_user_ids.map(personOf)) || NOBODY}`;
}

/**
 * `now` can be given so that several lines share one moment, or a test a fixed one.
 */
export function heartbeatLine(
  { heartbeat_on, next_beat_at }: Pick<CustomAgent, 'heartbeat_on' | 'next_beat_at'>,
  now = Date.now(),
): string {
  // The switch is checked before the time, because an agent whose heartbeat is off may still carry
  // a `next_beat_at`.
  if (!heartbeat_on) return 'No heartbeat';
  // Without a next time the line says only that the heartbeat is on.
  return next_beat_at ? `Heartbeat · next ${nextInWords(next_beat_at, now)}` : 'Heartbeat on';
}

/** "Wakes daily at 09:00 on weekdays · next in 3 hours". */
export function heartbeatInWords(heartbeat?: AgentHeartbeat | null, now = Date.now()): string {
  // Covers null, undefined and a schedule that is switched off, so the code below has a heartbeat
  // to read.
  if (!heartbeat?.enabled) return 'No heartbeat';
  const when = whenInWords(heartbeat);
  const next = heartbeat.next_run_at ? ` · next ${nextInWords(heartbeat.next_run_at, now)}` : '';
  // `whenInWords` starts with a capital, as for a line of its own. Behind "Wakes" its first letter
  // is made small: "Daily at 09:00" becomes "Wakes daily at 09:00".
  return `Wakes ${when.charAt(0).toLowerCase()}${when.slice(1)}${next}`;
}

export interface BudgetState {
  /** Whole, up to 100. */
  percent: number;
  /**
   * Follows the exact share that is spent, not `percent`, so 100 percent can still be "warn".
   */
  tone: 'ok' | 'warn' | 'full';
}

/** Undefined without a budget. */
export function budgetState(spent: number, budget: number): BudgetState | undefined {
  // A budget of 0 means no limit. Leaving here also keeps the division below from dividing by
  // zero.
  if (budget <= 0) return undefined;
  const part = spent / budget;
  // The percent is rounded and capped, the tone is not: 9.96 of 10 gives 100 and "warn", while 12
  // of 10 is 120 percent, shown as 100 with "full". From a share of 0.8 on it warns.
  return { percent: Math.min(100, Math.round(part * 100)), tone: part >= 1 ? 'full' : part >= 0.8 ? 'warn' : 'ok' };
}
