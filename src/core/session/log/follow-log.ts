import type { LogEvent } from './log-event';

/**
 * Whether a log has only grown at its end. Its earlier events then are the same objects in the same places, so it is
 * enough to compare two of them.
 */
export function growsFrom(seen: LogEvent[], events: LogEvent[]): boolean {
  const last = seen.length - 1;
  return last >= 0 && events[0] === seen[0] && events[last] === seen[last];
}

/**
 * For what only a walk over a log tells: the walk is made once, and then each new event is read as it comes. Give it the
 * successive lists of events of any log; it knows a log by its first event.
 */
export function followLog<Reader extends { add(event: LogEvent): void }>(begin: () => Reader) {
  const logs = new WeakMap<LogEvent, { seen: LogEvent[]; reader: Reader }>();
  return (events: LogEvent[]): Reader => {
    const [first] = events;
    const held = first && logs.get(first);
    const follows = held && growsFrom(held.seen, events);
    const reader = follows ? held.reader : begin();
    for (let at = follows ? held.seen.length : 0; at < events.length; at++) reader.add(events[at]!);
    if (first) logs.set(first, { seen: events, reader });
    return reader;
  };
}
