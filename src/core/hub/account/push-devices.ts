// This phone's registration for the hub's pushes. It belongs to the signed-in person.
import { api, unwrap } from '@/core/hub/client/api';
import { pathOf } from '@/core/hub/client/path-of';
import { DEVICE_NAME } from '@/core/hub/client/settings';
import { inTime } from '@/lib/in-time';
import { subscribeAppInFront } from '@/platform/app-in-front';
import { appVersion } from '@/platform/app-version';
import type { PushToken } from '@/platform/push-token';
import { mayNotify, onPushToken, readPushToken } from '@/platform/push-token';
import { report } from '@/platform/report';

import type { PushDeviceBody } from './records';

export type PushOutcome = 'not-allowed' | 'no-token' | 'unchanged' | 'registered' | 'failed';

const TOKEN_WAIT_MS = 10_000;

/** What registering needs of this phone and of the hub. Tests put others in its place. */
const THIS_PHONE = {
  allowed: mayNotify,
  token: readPushToken,
  appVersion,
  deviceName: DEVICE_NAME,
  register: (body: PushDeviceBody) => unwrap(api.POST('/me/push-devices', { body })),
  list: async () => (await unwrap(api.GET('/me/push-devices'))).devices,
  remove: (id: string) => unwrap(api.DELETE('/me/push-devices/{id}', pathOf(id))),
};

type PushBindings = typeof THIS_PHONE & { waitMs?: number };

/** What the hub has of this phone, as far as this run of the app knows. */
let registered: string | null = null;

/** `reported`: a token that the platform gave by itself. It is sent only when it is new. */
export const registerPush = (reported?: PushToken) => registerThisPhone(THIS_PHONE, reported);

export async function registerThisPhone(phone: PushBindings, reported?: PushToken): Promise<PushOutcome> {
  if (!(await phone.allowed().catch(() => false))) return 'not-allowed';
  const token = reported ?? (await inTime(phone.token(), phone.waitMs ?? TOKEN_WAIT_MS).catch(() => null));
  const platform = token?.type;
  const data = token?.data;
  if ((platform !== 'android' && platform !== 'ios') || typeof data !== 'string' || data === '') return 'no-token';
  if (reported && data === registered) return 'unchanged';
  try {
    await phone.register({ platform, token: data, app_version: phone.appVersion, device_name: phone.deviceName });
  } catch (error) {
    report(error, 'register for pushes');
    return 'failed';
  }
  registered = data;
  return 'registered';
}

/**
 * Registers a token that the platform changes, and the phone once the person has allowed notifications in its settings.
 * Returns the function that stops it.
 */
export function followPushToken() {
  const stops = [
    onPushToken((token) => void registerPush(token)),
    subscribeAppInFront((inFront) => void (inFront && registered === null && registerPush())),
  ];
  return () => stops.forEach((stop) => stop());
}

export const forgetPush = () => forgetThisPhone(THIS_PHONE);

export async function forgetThisPhone({ list, remove }: PushBindings) {
  registered = null;
  try {
    const mine = (await list()).filter((device) => device.this);
    await Promise.all(mine.map(({ id }) => remove(id)));
  } catch (error) {
    // A failure here must not keep anybody from signing out.
    report(error, 'end the pushes');
  }
}
