// What is remembered of a session for as long as the app runs: whether its next message asks the agent to keep its
// history, when it was last written to, and when it was asked to stop.
import { createStore } from 'zustand';

interface Marks {
  keepsHistory?: boolean;
  sentAt?: number;
}

export const marks = createStore<Record<string, Marks | undefined>>(() => ({}));

const mark = (session: string, changed: Marks) =>
  marks.setState((all) => ({ [session]: { ...all[session], ...changed } }));

export const keepsHistory = (session: string) => marks.getState()[session]?.keepsHistory === true;
export const markSent = (session: string) => mark(session, { sentAt: Date.now() });

export function setKeepHistory(session: string, on: boolean) {
  if (on !== keepsHistory(session)) mark(session, { keepsHistory: on });
}

/** Gives the mark to the message that is being made. The mark is used up even when that message fails. */
export function takeKeepHistory(session: string): boolean {
  const keeps = keepsHistory(session);
  setKeepHistory(session, false);
  return keeps;
}

/** A stop that is asked again within this time is the same stop. */
const REPEAT_MS = 5 * 60_000;

export const stops = createStore<Record<string, number | undefined>>(() => ({}));

export const stopAskedAt = (session: string) => stops.getState()[session];

export function markStopAsked(session: string, now = Date.now()) {
  const asked = stopAskedAt(session);
  if (asked === undefined || now - asked > REPEAT_MS) stops.setState({ [session]: now });
}
