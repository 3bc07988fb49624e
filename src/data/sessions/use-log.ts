// The cached log is replaced at every streamed word. Who reads it says which part, and is drawn when that changes.
import { replaceEqualDeep, useQuery, useQueryClient } from '@tanstack/react-query';

import { threadLogQuery } from '@/core/hub/threads/log';
import type { LogEvent, ThreadLog } from '@/core/session/log-event';

/** `select` runs at every word: it gives a plain value or a part of the log, or is made by `eventsFact`. */
export function useLog<Part>(thread: string, select: (log: ThreadLog) => Part): Part | undefined {
  return useQuery({ ...threadLogQuery(useQueryClient(), thread), select }).data;
}

/** For what takes a walk over the events: once for each list of them, and the same object while it says the same. */
export function eventsFact<Fact>(read: (events: LogEvent[]) => Fact) {
  const known = new WeakMap<LogEvent[], Fact>();
  let last: Fact | undefined;
  return ({ events }: Pick<ThreadLog, 'events'>) => {
    if (!known.has(events)) {
      last = replaceEqualDeep(last, read(events));
      known.set(events, last);
    }
    return known.get(events) as Fact;
  };
}
