// What is remembered of a session for as long as the page is open: whether its next message asks the agent to keep its
// history, when it was last written to, and when it was asked to stop.
import { createStore, useStore } from 'zustand';

import { stops } from '../session-marks';

interface Marks {
  keepsHistory?: boolean;
  sentAt?: number;
}

const marks = createStore<Record<string, Marks | undefined>>(() => ({}));

const mark = (session: string, changed: Marks) =>
  marks.setState((all) => ({ [session]: { ...all[session], ...changed } }));

export const keepsHistory = (session: string) => marks.getState()[session]?.keepsHistory === true;
export const subscribeKeepHistory = (listener: () => void) => marks.subscribe(listener);

export function setKeepHistory(session: string, on: boolean) {
  if (on !== keepsHistory(session)) mark(session, { keepsHistory: on });
}

/** Gives the mark to the message that is being made. The mark is used up even when that message fails. */
export function takeKeepHistory(session: string): boolean {
  const keeps = keepsHistory(session);
  setKeepHistory(session, false);
  return keeps;
}

/** 0 when nothing was sent yet. */
export const sentAt = (session: string) => marks.getState()[session]?.sentAt ?? 0;
export const markSent = (session: string) => mark(session, { sentAt: Date.now() });

/** One that takes longer may be forced. */
export const FORCE_STOP_AFTER_MS = 10_000;
export const useStopAsked = (session: string) => useStore(stops, (asked) => asked[session]);
export const clearStopAsked = (session: string) => stops.setState({ [session]: undefined });

/** Not when the session has changed since the stop was asked. */
export function offerForceStop(asked: number | undefined, updatedAt: string | undefined, now: number): boolean {
  if (asked === undefined || asked < Date.parse(updatedAt ?? '')) return false;
  return now - asked >= FORCE_STOP_AFTER_MS;
}
