// The cached log is replaced at every streamed word. Whoever reads it says which part they need, and is drawn only when
// that part changes.
import { replaceEqualDeep, useQuery, useQueryClient } from '@tanstack/react-query';

import { threadLogQuery } from '@/core/hub/threads/log';
import type { LogEvent, ThreadLog } from '@/core/session/log/log-event';

/** `select` runs at every word. So it should give a plain value or a part of the log, or be made by `eventsFact`. */
export function useLog<Part>(thread: string, select: (log: ThreadLog) => Part): Part | undefined {
  return useQuery({ ...threadLogQuery(useQueryClient(), thread), select }).data;
}

/**
 * Makes a `select` that walks over the events. It walks once for each list of them, and gives the same object while the
 * result says the same.
 */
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
