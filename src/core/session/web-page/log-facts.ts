/*
 * Searches a session's log events from the end, so the newest match wins: how the last compact
 * ended, what the person last wrote, and which model a start last named.
 */
import type { LogEvent } from '@/core/session/log/log-event';
import { COMPACT_STATUS, KIND } from '@/core/session/log/log-event';
import { shownIn } from '@/core/session/log/rewinds';
import { recordOf, textOf } from '@/lib/wire-data';

export interface CompactOutcome {
  seq: number;
  failed: boolean;
  why: string;
}

/**
 * A compact event with another status is passed over, so the outcome before it still stands.
 * Undefined means that none has ended yet.
 */
export function latestCompact(events: LogEvent[]): CompactOutcome | undefined {
  const { done, failed } = COMPACT_STATUS;
  const statusOf = (event: LogEvent) => recordOf(event.data.compact).status;
  const event = events.findLast((e) => e.kind === KIND.compact && (statusOf(e) === done || statusOf(e) === failed));
  return event && { seq: event.seq, failed: statusOf(event) === failed, why: textOf(event.data.text) };
}

/** The text of the last message that a person wrote here, not on GitHub and not in another session. */
export function lastMessage(events: LogEvent[]): string {
  const shown = shownIn(events);
  const event = events.findLast(
    (e) => e.kind === KIND.message && shown(e) && !textOf(recordOf(e.data.from).thread_id) && !textOf(e.data.github),
  );
  return textOf(event?.data.text);
}

/**
 * A start that names no model is skipped, and the name from an earlier start holds.
 */
export function runningModel(events: LogEvent[]): string | undefined {
  const event = events.findLast(({ kind, data }) => kind === KIND.started && textOf(data.model));
  return event && textOf(event.data.model);
}
