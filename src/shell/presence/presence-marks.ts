import { MINUTE_MS } from '@/lib/durations';

import type { PresenceMinute, PresencePlace } from './records';

/** One day. What is older goes when the hub cannot be reached for so long. */
export const PRESENCE_KEEP_MINUTES = 1440;

/** The minutes of use that the hub has not heard of, each once. */
export class PresenceMarks {
  readonly #minutes = new Map<string, PresenceMinute>();

  get size() {
    return this.#minutes.size;
  }

  /** Adds what was seen at a moment to its minute. The latest place counts, but none takes a real one away. */
  mark(time: number, engaged: boolean, { place, thread }: PresencePlace) {
    const at = new Date(time - (time % MINUTE_MS)).toISOString();
    const held = this.#minutes.get(at);
    const seen = held && place === 'other' ? held : { place, ...(thread && { thread_id: thread }) };
    this.#minutes.set(at, { ...seen, at, engaged: engaged || held?.engaged === true });
    if (this.size > PRESENCE_KEEP_MINUTES) this.#minutes.delete(this.#inOrder()[0]!.at);
  }

  /** Hands over all minutes, the oldest first. */
  take(): PresenceMinute[] {
    const minutes = this.#inOrder();
    this.#minutes.clear();
    return minutes;
  }

  giveBack(minutes: PresenceMinute[]) {
    for (const { at, engaged, place, thread_id } of minutes) {
      this.mark(Date.parse(at), engaged, { place, thread: thread_id });
    }
  }

  /** ISO texts of one form are in order as texts. */
  #inOrder() {
    return [...this.#minutes.values()].sort((a, b) => (a.at < b.at ? -1 : 1));
  }
}
