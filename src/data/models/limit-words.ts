// A login's plan limits in the few words that the model picker has room for.
import { dateFormat } from '@/core/hub/time-words';
import type { LimitsCard } from '@/core/hub/usage/records';
import type { PlanLimit } from '@/core/session/plan-limits';
import { limitName } from '@/core/session/plan-limits';
import { formatSoon } from '@/data/usage/times';
import { DAY_MS } from '@/lib/durations';

/**
 * Both bounds are inclusive and are compared with the rounded per cent.
 */
export const WARN_AT = 75;
export const DANGER_AT = 90;

const SHORT_NAMES = new Map([
  ['five_hour', '5-hour'],
  ['session', 'Session'],
  ['weekly_all', 'Week, all models'],
  ['weekly_scoped', 'Week'],
  ['weekly_opus', 'Week, Opus'],
  ['weekly_sonnet', 'Week, Sonnet'],
  ['seven_day', 'Week'],
]);

const clock = dateFormat({ hour: '2-digit', minute: '2-digit' });
const weekday = dateFormat({ weekday: 'short' });
const date = dateFormat({ day: 'numeric', month: 'short' });

export const reportsLimits = (provider: string) => provider === 'claude' || provider === 'codex';

/**
 * Rounds before comparing, so that the colour agrees with a whole figure: 89.5 counts as 90 and
 * gives danger, 89.4 gives warn.
 */
export function barTone(percent: number): 'ok' | 'warn' | 'danger' {
  const shown = Math.round(percent);
  return shown >= DANGER_AT ? 'danger' : shown >= WARN_AT ? 'warn' : 'ok';
}

export function shortLimitName(limit: PlanLimit): string {
  const name = SHORT_NAMES.get(limit.kind);
  // A kind without a short name falls back to the general name of the limit.
  if (name === undefined) return limitName(limit);
  return limit.label ? `${name}, ${limit.label}` : name;
}

export function resetText(time: string | undefined, now: number): string {
  // A missing time becomes an invalid date, just as unreadable text does, so the one NaN check
  // below covers both.
  const at = new Date(time ?? NaN);
  const ahead = at.getTime() - now;
  if (Number.isNaN(ahead)) return 'reset time not reported';
  if (ahead <= 0) return 'resetting now';
  // Exactly 24 hours ahead already reads as a weekday. From seven days on the weekday would be
  // ambiguous, so the date is shown.
  return `resets ${(ahead < DAY_MS ? clock : ahead < 7 * DAY_MS ? weekday : date)(at)}`;
}

export interface CardNote {
  tone: 'muted' | 'warn' | 'danger';
  text: string;
}

/**
 * The notes are independent of each other, so one card can have several, in the order of the
 * checks below.
 */
export function cardNotes(card: LimitsCard, now: number): CardNote[] {
  // Empty for a time that is missing, past or unreadable: Date.parse then gives NaN, which is
  // never greater than now.
  const stillAhead = (time?: string) => (time && Date.parse(time) > now ? formatSoon(time, now) : '');
  const limited = stillAhead(card.limited_until);
  const paused = stillAhead(card.paused_until);
  const notes: CardNote[] = [];
  if (limited) notes.push({ tone: 'danger', text: `Limit reached: nothing more until ${limited}.` });
  if (!card.online)
    notes.push({ tone: 'muted', text: `${card.machine_name} is offline: these are its last readings.` });
  if (paused) {
    const text = `Reading paused until ${paused}: Claude asked to slow down. These are the last readings.`;
    notes.push({ tone: 'muted', text });
  }
  // The error is noted only beside earlier readings. A card without limits gets no such note from
  // here.
  if (card.read_error && card.limits.length > 0)
    notes.push({ tone: 'warn', text: `Last read failed: ${card.read_error}` });
  return notes;
}
