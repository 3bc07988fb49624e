// When a stop was asked for each session. One that takes too long may be forced.
import { createStore, useStore } from 'zustand';

/** A stop that is asked again within this time is the same stop. */
const REPEAT_MS = 5 * 60_000;
export const FORCE_STOP_AFTER_MS = 10_000;

const store = createStore<Record<string, number | undefined>>(() => ({}));

export const stopAskedAt = (session: string) => store.getState()[session];
export const useStopAsked = (session: string) => useStore(store, (marks) => marks[session]);
export const clearStopAsked = (session: string) => store.setState({ [session]: undefined });

export function markStopAsked(session: string, now = Date.now()) {
  const asked = stopAskedAt(session);
  if (asked === undefined || now - asked > REPEAT_MS) store.setState({ [session]: now });
}

/** Not when the session has changed since the stop was asked. */
export function offerForceStop(asked: number | undefined, updatedAt: string | undefined, now: number): boolean {
  if (asked === undefined || asked < Date.parse(updatedAt ?? '')) return false;
  return now - asked >= FORCE_STOP_AFTER_MS;
}
