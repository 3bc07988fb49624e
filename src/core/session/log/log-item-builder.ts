import { growsFrom } from './follow-log';
import type { LogEvent } from './log-event';
import { KIND, steerId } from './log-event';
import type { LogItem, PermissionItem } from './log-item';
import { LogReader } from './log-reader';
import { stopsAgent } from './steers';

/** These change what earlier events mean. */
const REWRITES = new Set<string>([KIND.rewound, KIND.rewindUndone, KIND.steered]);

/**
 * Turns a session's log into the items of its screen, and keeps up with it as it grows. An item that did not change is
 * the same object as before, a changed one is a new object. When the log grew elsewhere than at its end, or by an event
 * that changes what earlier ones mean, every item is made anew.
 */
export class LogItemBuilder {
  private seen: LogEvent[] = [];
  private reader = new LogReader([]);

  update(events: LogEvent[]): LogItem[] {
    if (events !== this.seen) {
      let added = events.slice(this.seen.length);
      if (!growsFrom(this.seen, events) || this.rewrites(added)) {
        this.reader = new LogReader(events);
        added = events;
      }
      for (const event of added) this.reader.add(event);
      this.seen = events;
    }
    return this.reader.items.read();
  }

  private rewrites(added: LogEvent[]): boolean {
    const steerWaits = this.reader.steerWaits || added.some((event) => event.kind === KIND.message && steerId(event));
    return added.some((event) => REWRITES.has(event.kind) || (steerWaits && stopsAgent(event)));
  }
}

/** The items of a log that does not grow any more. */
export const logItems = (events: LogEvent[]) => new LogItemBuilder().update(events);

export const openQuestions = (items: LogItem[]) =>
  items.filter((item): item is PermissionItem => item.type === 'permission' && !item.answer && !item.lapsed);
