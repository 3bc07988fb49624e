// What a notification says, which route it opens, and whether it is shown while the app runs. The phone gives
// notifications in several forms, depending on how they came, so they are read like anything from outside.
import type { WireRecord } from '@/lib/wire-data';
import { isRecord, recordOf, textOf } from '@/lib/wire-data';

/** The data of a notification, pushed by the hub or raised on the phone. */
export interface PushData {
  /** Missing in an older form of the data, which has only `threadId`. */
  kind?: 'session' | 'chat' | 'issue' | 'calendar' | 'device';
  thread_id?: string;
  channel_id?: string;
  issue_id?: string;
  project_id?: string;
  machine_id?: string;
  threadId?: string;
  /** The person for whom it is, if the notification says so. */
  person_id?: string;
  /** The company in which it was raised, if the notification says so. */
  company_id?: string;
}

const filled = (value: unknown): value is WireRecord => isRecord(value) && Object.keys(value).length > 0;

const requestOf = (notification: unknown) => recordOf(recordOf(notification).request);

/** The part of a notification that says how it came, if it was pushed. */
function pushOf(notification: unknown): WireRecord | null {
  const { trigger } = requestOf(notification);
  return isRecord(trigger) && trigger.type === 'push' ? trigger : null;
}

export function dataOf(notification: unknown): PushData | null {
  const { payload, remoteMessage } = pushOf(notification) ?? {};
  const places = [
    recordOf(requestOf(notification).content).data,
    recordOf(payload).body,
    payload,
    recordOf(remoteMessage).data,
  ];
  return places.find(filled) ?? null;
}

const ID = /^[\dA-Za-z-]{1,64}$/;

/** The app's route for a notification; null when it names none. */
export function pathFor(data: PushData | null): string | null {
  if (!data) return null;
  const path = (...[area, ...ids]: [string, ...unknown[]]) =>
    ids.every((id) => ID.test(textOf(id))) ? [area, ...ids].join('/') : null;
  switch (data.kind) {
    case 'session':
      return path('/session', data.thread_id);
    case 'chat':
      return path('/chat', data.channel_id);
    case 'issue':
      return path('/issue', data.project_id, data.issue_id);
    case 'calendar':
      return '/calendar';
    case 'device':
      return path('/vitals', data.machine_id);
    case undefined:
      return path('/session', data.threadId);
    default:
      return null;
  }
}

/** Whether a notification is shown: a push about a session only if it `tells` the person of what happens there. */
export function showsNow(notification: unknown, tells: (session: string | undefined) => boolean) {
  const { kind, thread_id } = (pushOf(notification) && dataOf(notification)) ?? {};
  return kind !== 'session' || tells(thread_id);
}

/** Opens each notification once, as the phone reports the one that started the app again and again. */
export class Opener {
  readonly #seen = new Set<string>();

  /** The data of the notification that was tapped; null when that tap was reported before. */
  tapped(response: unknown): PushData | null {
    const { notification } = recordOf(response);
    const { identifier } = requestOf(notification);
    if (identifier) {
      const key = `${identifier}@${recordOf(notification).date ?? ''}`;
      if (this.#seen.has(key)) return null;
      this.#seen.add(key);
    }
    return dataOf(notification);
  }
}
