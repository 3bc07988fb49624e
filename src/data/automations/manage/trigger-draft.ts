// A trigger as its form holds it: numbers and times as they were typed.
import { clock, dayOf } from '@/data/calendar/days';

import type { AutomationTrigger, TriggerKind } from '../records';
import { minuteToTime } from '../time-of-day';
import { timeToMinute } from './time-of-day';
import { WEEKDAYS_BITS } from '../weekdays';
import { needsSource, SCHEDULE_TRIGGER_KINDS } from './trigger-choices';

export type TriggerDraft = ReturnType<typeof triggerDraftOf>;

let drafts = 0;

export const emptyTrigger = (kind: TriggerKind) => triggerDraftOf({ kind });

export function triggerDraftOf(trigger: AutomationTrigger) {
  const { id, kind, interval_minutes, at_minute, run_at } = trigger;
  return {
    id,
    /** Tells the drafts of one form apart, also those that have no id yet. */
    key: id ?? `trigger-${++drafts}`,
    kind,
    intervalMinutes: String(interval_minutes || 60),
    time: kind === 'daily' && at_minute !== undefined ? minuteToTime(at_minute) : '09:00',
    weekdays: trigger.weekdays ?? WEEKDAYS_BITS,
    /** "2026-03-05T14:30" on the phone's clock, or empty. */
    runAt: localTime(run_at),
    cron: trigger.cron ?? '',
    event: trigger.event ?? '',
    sourceId: trigger.source_id ?? '',
    filters: (trigger.filters ?? []).map(({ field, op, value = '' }) => ({ field, op, value })),
    signed: trigger.signed ?? false,
  };
}

/** A moment as the fields for date and time hold it. */
export function localTime(moment?: string): string {
  if (!moment) return '';
  const at = new Date(moment);
  return `${dayOf(at)}T${clock(at)}`;
}

/** Nothing for a time that does not exist. The phone's engine would take month 13 for the next January. */
export function momentOf(local: string): string | undefined {
  const at = new Date(local);
  return !Number.isNaN(at.getTime()) && local.startsWith(dayOf(at)) ? at.toISOString() : undefined;
}

/** Each kind is saved with its own fields only. */
export function triggerInputOf(draft: TriggerDraft, time_zone: string): AutomationTrigger {
  const { id, kind } = draft;
  if (SCHEDULE_TRIGGER_KINDS.includes(kind)) return { id, kind, time_zone, ...timesOf(draft) };
  const filters = draft.filters
    .map(({ field, op, value }) => ({ field: field.trim(), op, value: op === 'exists' ? undefined : value }))
    .filter(({ field }) => field);
  return {
    id,
    kind,
    event: draft.event || undefined,
    filters: filters.length > 0 ? filters : undefined,
    source_id: needsSource(kind) && draft.sourceId ? draft.sourceId : undefined,
    signed: kind === 'webhook' ? draft.signed : undefined,
  };
}

/** The fields of the one schedule that the form shows. A time that cannot be read is saved as -1. */
export function timesOf({ kind, intervalMinutes, time, weekdays, runAt, cron }: Times) {
  switch (kind) {
    case 'interval':
      return { interval_minutes: Number(intervalMinutes) };
    case 'daily':
      return { at_minute: timeToMinute(time) ?? -1, weekdays };
    case 'once':
      return { run_at: momentOf(runAt) };
    case 'cron':
      return { cron: cron.trim() };
    default:
      return {};
  }
}

type Times = Pick<TriggerDraft, 'intervalMinutes' | 'time' | 'weekdays' | 'runAt' | 'cron'> & { kind: string };
