// Marks on sessions for as long as the app runs: whose next message asks the agent to keep its history, and when each
// was last written to.
import { createStore } from 'zustand';

interface Marks {
  keepsHistory?: boolean;
  sentAt?: number;
}

const store = createStore<Record<string, Marks | undefined>>(() => ({}));

const mark = (session: string, marks: Marks) => store.setState((all) => ({ [session]: { ...all[session], ...marks } }));

export const keepsHistory = (session: string) => store.getState()[session]?.keepsHistory === true;
/** 0 when nothing was sent yet. */
export const sentAt = (session: string) => store.getState()[session]?.sentAt ?? 0;
export const markSent = (session: string) => mark(session, { sentAt: Date.now() });
export const subscribeKeepHistory = (listener: () => void) => store.subscribe(listener);

export function setKeepHistory(session: string, on: boolean) {
  if (on !== keepsHistory(session)) mark(session, { keepsHistory: on });
}

/** Gives the mark to the message that is being made: it counts once, even when that message fails. */
export function takeKeepHistory(session: string): boolean {
  const keeps = keepsHistory(session);
  setKeepHistory(session, false);
  return keeps;
}
