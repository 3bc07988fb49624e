import { useStore } from 'zustand';

import { marks, stops } from '../session-marks';

/** 0 when nothing was sent yet. */
export const sentAt = (session: string) => marks.getState()[session]?.sentAt ?? 0;
export const subscribeKeepHistory = (listener: () => void) => marks.subscribe(listener);
/** One that takes longer may be forced. */
export const FORCE_STOP_AFTER_MS = 10_000;
export const useStopAsked = (session: string) => useStore(stops, (asked) => asked[session]);
export const clearStopAsked = (session: string) => stops.setState({ [session]: undefined });

/** Not when the session has changed since the stop was asked. */
export function offerForceStop(asked: number | undefined, updatedAt: string | undefined, now: number): boolean {
  if (asked === undefined || asked < Date.parse(updatedAt ?? '')) return false;
  return now - asked >= FORCE_STOP_AFTER_MS;
}
