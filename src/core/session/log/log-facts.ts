// Single facts out of a log, each from the newest event that tells it.
import { numberOf, recordOf, textOf } from '@/lib/wire-data';

import type { LogEvent } from './log-event';
import { KIND } from './log-event';

/** How much of the agent provider's plan is used. */
export interface LimitNote {
  window: string;
  /** The used share, from 0 to 1. */
  utilization: number;
  /** Empty when unknown. */
  resetsAt: string;
  allowed: boolean;
}

export function latestLimits(events: LogEvent[]): LimitNote | undefined {
  const event = events.findLast(({ kind }) => kind === KIND.limits);
  if (!event) return undefined;
  const limits = recordOf(event.data.limits);
  return {
    window: textOf(limits.window),
    utilization: numberOf(limits.utilization),
    resetsAt: textOf(limits.resets_at),
    allowed: limits.allowed !== false,
  };
}
