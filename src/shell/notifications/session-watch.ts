// Turns a session's change of state into a short notice, unless the person is looking at that very session.
import { readLiveMessage } from '@/core/hub/live-message';
import type { Thread } from '@/core/session/thread';
import { isRecord } from '@/lib/wire-data';

import type { NotifyEvent } from './notify-choices';
import { NOTIFY_EVENTS } from './notify-choices';

export interface LocalNotice {
  title: string;
  body: string;
}

export class SessionWatch {
  /** The session whose screen is in front. */
  viewing: string | null = null;
  readonly #known = new Map<string, { state: string; title: string }>();

  /** Learns the states of these sessions. What is known of sessions that are not in the list stays. */
  learn(threads: Thread[]) {
    for (const { id, state, title } of threads) this.#known.set(id, { state, title });
  }

  /** Call it for every change, also when no notice is shown, as the next change is compared with it. */
  changed(id: string, state: string): LocalNotice | null {
    const before = this.#known.get(id);
    const title = before?.title ?? '';
    this.#known.set(id, { state, title });
    return id === this.viewing ? null : noticeFor(before?.state, state, title);
  }
}

export const sessionWatch = new SessionWatch();

const BODIES: Record<NotifyEvent, string> = {
  needs: 'Needs you: the agent is asking something.',
  done: 'Finished its turn.',
  failed: 'Stopped with an error.',
};

export function noticeFor(before: string | undefined, after: string, title: string): LocalNotice | null {
  if (before === after) return null;
  const notice = (event: NotifyEvent) => ({ title: title.trim() || 'A session', body: BODIES[event] });
  if (after === 'waiting') return notice('needs');
  if (before !== 'starting' && before !== 'working') return null;
  if (after === 'idle') return notice('done');
  if (after === 'failed') return notice('failed');
  return null;
}

/** What a notice with these words is about. */
export const eventOfNotice = (body: string): NotifyEvent =>
  NOTIFY_EVENTS.find((event) => BODIES[event] === body) ?? 'done';

/** Reads a message of the live socket; null when it tells of no session's state. */
export function parseThreadUpdate(frame: unknown): { id: string; state: string } | null {
  const { type, data } = readLiveMessage(frame) ?? {};
  if (type !== 'thread.updated' || !isRecord(data)) return null;
  const { id, state } = data;
  return typeof id === 'string' && typeof state === 'string' ? { id, state } : null;
}
