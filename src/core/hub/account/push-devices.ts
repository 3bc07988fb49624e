// This phone's registration for the hub's pushes. It belongs to the signed-in person.
import { api, unwrap } from '@/core/hub/client/api';
import { pathOf } from '@/core/hub/client/path-of';
import { DEVICE_NAME } from '@/core/hub/client/settings';
import { inTime } from '@/lib/in-time';
import { appVersion } from '@/platform/app-version';
import type { PushToken } from '@/platform/push-token';
import { mayNotify, onPushToken, readPushToken } from '@/platform/push-token';
import { report } from '@/platform/report';

type PushOutcome = 'not-allowed' | 'no-token' | 'unchanged' | 'registered' | 'failed';

const TOKEN_WAIT_MS = 10_000;

/** What the hub has of this phone, as far as this run of the app knows. */
let registered: string | null = null;

/** `reported`: a token that the platform gave by itself. It is sent only when it is new. */
export async function registerPush(reported?: PushToken): Promise<PushOutcome> {
  if (!(await mayNotify().catch(() => false))) return 'not-allowed';
  const token = reported ?? (await inTime(readPushToken(), TOKEN_WAIT_MS).catch(() => null));
  const platform = token?.type;
  const data = token?.data;
  if ((platform !== 'android' && platform !== 'ios') || typeof data !== 'string' || data === '') return 'no-token';
  if (reported && data === registered) return 'unchanged';
  try {
    const body = { platform, token: data, app_version: appVersion, device_name: DEVICE_NAME } as const;
    await unwrap(api.POST('/me/push-devices', { body }));
  } catch (error) {
    report(error, 'register for pushes');
    return 'failed';
  }
  registered = data;
  return 'registered';
}

/** Returns the function that stops it. */
export const followPushToken = () => onPushToken((token) => void registerPush(token));

export async function forgetPush() {
  registered = null;
  try {
    const { devices } = await unwrap(api.GET('/me/push-devices'));
    const mine = devices.filter((device) => device.this);
    await Promise.all(mine.map(({ id }) => unwrap(api.DELETE('/me/push-devices/{id}', pathOf(id)))));
  } catch (error) {
    // A failure here must not keep anybody from signing out.
    report(error, 'end the pushes');
  }
}
