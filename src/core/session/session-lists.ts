// The lists of sessions: their order, the pins, and what is put away for now.
import type { Thread, ThreadState } from './thread';

export type SessionOrder = 'activity' | 'created';

/** What needs the person comes first. */
const RANK: Record<ThreadState, number> = {
  waiting: 0,
  working: 1,
  starting: 1,
  failed: 2,
  idle: 3,
  offline: 4,
  archived: 5,
};

/** A list is fetched again this long after a snooze ended, when the hub surely knows too. */
const WAKE_MARGIN_MS = 1000;

/** The hub's times are ISO texts in one form: they compare as texts. */
const newestFirst = (a = '', b = '') => (a === b ? 0 : a < b ? 1 : -1);

// A state that only a newer hub knows has no rank: the difference is NaN, and the time decides.
export function sortThreads(threads: Thread[], order: SessionOrder = 'activity'): Thread[] {
  const time = order === 'created' ? 'created_at' : 'updated_at';
  return [...threads].sort((a, b) => RANK[a.state] - RANK[b.state] || newestFirst(a[time], b[time]));
}

/** Pins that the person has not placed come first. */
export function orderPins(pins: Thread[]): Thread[] {
  const place = ({ pin_order }: Thread) => pin_order ?? -Infinity;
  // For two pins without a place the difference is NaN, and the time decides.
  return [...pins].sort((a, b) => place(a) - place(b) || newestFirst(a.pinned_at, b.pinned_at));
}

/** When the session comes back, NaN when it is not snoozed. */
const wakesAt = ({ snoozed_until }: Thread) => Date.parse(snoozed_until ?? '');

export const isSnoozed = (thread: Thread, now: number) => wakesAt(thread) > now;

export function splitThreads(threads: Thread[], now: number, order?: SessionOrder) {
  const awake = threads.filter((thread) => !isSnoozed(thread, now));
  const others = sortThreads(
    awake.filter((thread) => !thread.pinned_at),
    order,
  );
  return {
    pinned: orderPins(awake.filter((thread) => thread.pinned_at)),
    active: others.filter((thread) => !thread.settled_at),
    settled: others.filter((thread) => thread.settled_at),
  };
}

/** How long until a list changes by itself because a snooze ends; false when none does. */
export function msUntilNextWake(threads: Thread[] = [], now: number): number | false {
  const next = Math.min(...threads.map(wakesAt).filter((time) => time > now));
  return next === Infinity ? false : next - now + WAKE_MARGIN_MS;
}
