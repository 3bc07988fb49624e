// When each session was last asked to stop, for as long as the app runs.
import { createStore } from 'zustand';

/** A stop that is asked again within this time is the same stop. */
const REPEAT_MS = 5 * 60_000;

export const stops = createStore<Record<string, number | undefined>>(() => ({}));

export const stopAskedAt = (session: string) => stops.getState()[session];

export function markStopAsked(session: string, now = Date.now()) {
  const asked = stopAskedAt(session);
  if (asked === undefined || now - asked > REPEAT_MS) stops.setState({ [session]: now });
}
