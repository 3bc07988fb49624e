// Events on their way from the phone to the app. They arrive one after another, never while the app is at work.
import type { Realm } from '../app/realm';
import type { Timers } from '../app/timers';
import type { Family } from './shadow-node';

type Handler = (handle: unknown, type: string, payload: object) => void;

/** How soon React draws what an event changes, in its own numbers. */
export const PRIORITY = { discrete: 2, continuous: 8, default: 32, idle: 268435456 };

/** Animations hear of an event before the app does. */
export type EventListener = (tag: number, type: string, payload: object) => void;

export class Events {
  handler: Handler | undefined;
  priority = PRIORITY.default;
  readonly nativeListeners: EventListener[] = [];
  private readonly waiting: (() => void)[] = [];

  constructor(
    private readonly realm: Realm,
    private readonly timers: Timers,
    private readonly isGone: (family: Family) => boolean,
  ) {}

  send(family: Family, type: string, payload: object, priority = PRIORITY.default) {
    const event = { ...payload, target: family.tag, timeStamp: performance.now() };
    this.queue(() => {
      for (const listener of this.nativeListeners) listener(family.tag, type, event);
      if (this.isGone(family)) return;
      this.priority = priority;
      try {
        this.handler?.(family.handle, type, this.realm.copy(event));
      } finally {
        this.priority = PRIORITY.default;
      }
    });
  }

  /** Runs when all events before it have arrived. */
  queue(run: () => void) {
    this.waiting.push(run);
    if (this.waiting.length === 1) this.timers.soon(() => this.flush());
  }

  /** Resolves when the app has dealt with all that was sent so far. */
  arrived = () => new Promise<void>((resolve) => this.queue(resolve));

  private flush() {
    const run = this.waiting[0];
    try {
      run?.();
    } finally {
      this.waiting.shift();
      if (this.waiting.length > 0) this.timers.soon(() => this.flush());
    }
  }
}
