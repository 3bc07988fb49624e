import type { ThreadState } from '@/core/session/thread';
import { DAY_MS } from '@/lib/durations';
import type { ChiefLane } from '../records';

export const SETTLED_AFTER_MS = DAY_MS;

const LIVE: ThreadState[] = ['starting', 'working', 'waiting'];

/** Those at work first, then what happened lately, each with the newest on top. `settled` is the rest. */
export function orderLanes(lanes: ChiefLane[], now: number): { shown: ChiefLane[]; settled: ChiefLane[] } {
  const time = ({ updated_at }: ChiefLane) => Date.parse(updated_at);
  const newest = [...lanes].sort((a, b) => time(b) - time(a));
  const live = newest.filter(({ state }) => LIVE.includes(state));
  const still = newest.filter(({ state }) => !LIVE.includes(state));
  const isSettled = (lane: ChiefLane) => now - time(lane) > SETTLED_AFTER_MS;
  return {
    shown: [...live, ...still.filter((lane) => !isSettled(lane))],
    settled: still.filter(isSettled),
  };
}
