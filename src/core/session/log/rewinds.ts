// A rewind hides what lies between the place it went back to and itself. Undoing it shows that again, and hides what
// was written between the rewind and its undo.
import type { LogEvent } from './log-event';
import { isHidden, KIND } from './log-event';

export interface RewindRanges {
  hidden: (seq: number) => boolean;
  /** The numbers of the rewinds that were undone. */
  undone: ReadonlySet<number>;
}

export function rewoundSeqs(events: LogEvent[]): RewindRanges {
  const undone = new Set<number>();
  const ranges: [from: number, to: number][] = [];
  for (const { kind, seq, data } of events) {
    if (kind !== KIND.rewindUndone || typeof data.rewind !== 'number') continue;
    undone.add(data.rewind);
    ranges.push([data.rewind + 1, seq - 1]);
  }
  for (const { kind, seq, data } of events) {
    if (kind !== KIND.rewound || typeof data.seq !== 'number' || undone.has(seq)) continue;
    ranges.push([data.seq, seq - 1]);
  }
  return { hidden: (seq) => ranges.some(([from, to]) => from <= seq && seq <= to), undone };
}

/**
 * Gives the test whether an event is shown. It works out all rewinds of the list, so call it once for a list, not once
 * for each event.
 */
export function shownIn(events: LogEvent[]): (event: LogEvent) => boolean {
  const { hidden } = rewoundSeqs(events);
  return (event) => !isHidden(event) && !hidden(event.seq);
}
