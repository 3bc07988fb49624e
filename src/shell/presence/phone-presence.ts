// Tells the hub when and where the app was in use, minute by minute.
import { api } from '@/core/hub/client/api';
import { connection } from '@/core/hub/client/connection';

import { PresenceMarks } from './presence-marks';
import type { PresencePlace, PresenceReport } from './records';

/** For so long after a touch the person counts as being at the phone. */
export const PRESENCE_ENGAGED_MS = 60_000;

/** Sends a report, and says whether its minutes can be forgotten. */
type Sender = (report: PresenceReport) => Promise<boolean>;

export class PhonePresence {
  readonly marks = new PresenceMarks();
  #sending = false;
  #lastTouch = -Infinity;

  constructor(
    readonly device: string,
    readonly send: Sender = sendPhonePresence,
  ) {}

  touched(time = Date.now()) {
    this.#lastTouch = time;
  }

  /** `active`: the app is in front. */
  sample(active: boolean, place: PresencePlace, time = Date.now()) {
    if (active) this.marks.mark(time, time - this.#lastTouch <= PRESENCE_ENGAGED_MS, place);
  }

  /** Sends all minutes that are there, one report at a time. Minutes that come meanwhile wait for the next report. */
  async flush() {
    if (this.#sending || this.marks.size === 0) return;
    const minutes = this.marks.take();
    this.#sending = true;
    const settled = await this.send({ client: 'mobile', device: this.device, minutes });
    this.#sending = false;
    if (!settled) this.marks.giveBack(minutes);
  }
}

/** What the hub has refused it would refuse again. Any other failure is worth another try. */
export async function sendPhonePresence(report: PresenceReport): Promise<boolean> {
  // After a sign-out the last report comes too late. Its minutes belong to the phone, and go with the next report.
  if (connection().token === null) return false;
  try {
    const { response } = await api.POST('/presence', { body: report });
    return response.ok || (response.status >= 400 && response.status < 500);
  } catch {
    return false;
  }
}

export function phoneLabel(system: string, tablet: boolean) {
  if (system === 'ios') return tablet ? 'iPad' : 'iPhone';
  return system === 'android' ? 'Android phone' : 'Phone';
}

export const phonePresence = new PhonePresence(phoneLabel('android', false));

const SESSION = /^\/session\/([\da-f-]{36})/i;

export function mobilePlace(path: string): PresencePlace {
  const thread = SESSION.exec(path)?.[1];
  if (thread) return { place: 'session', thread: thread.toLowerCase() };
  if (/^\/(issue|project)\//.test(path)) return { place: 'issue' };
  if (path === '/' || path.startsWith('/sessions')) return { place: 'session' };
  return { place: path.startsWith('/chat') ? 'chat' : 'other' };
}
