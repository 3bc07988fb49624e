import { MINUTE_MS } from '@/lib/durations';

import type { PresenceMinute, PresencePlace } from './records';

/** One day. If the hub cannot be reached for longer, older minutes are dropped. */
export const PRESENCE_KEEP_MINUTES = 1440;

/** The minutes of use of which the hub has not heard, each of them once. */
export class PresenceMarks {
  readonly #minutes = new Map<string, PresenceMinute>();

  get size() {
    return this.#minutes.size;
  }

  /** Adds what was seen at a moment to its minute. The latest place counts, but no place never replaces a real one. */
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

  /** The times are ISO texts of one form, which sort by time. */
  #inOrder() {
    return [...this.#minutes.values()].sort((a, b) => (a.at < b.at ? -1 : 1));
  }
}
