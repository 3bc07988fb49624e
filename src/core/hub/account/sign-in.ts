import { unwrap } from '@/core/hub/client/api';
import { ApiError } from '@/core/hub/client/api-error';
import { SENT_SURELY } from '@/core/hub/client/hub-client';
import { TRADE_PORT } from '@/core/hub/client/settings';
import { inTime } from '@/lib/in-time';
import { clearCookieJar } from '@/platform/cookie-jar';

import { enter, FAREWELL_MS } from './accounts';
import { openCalls } from './open-calls';
import type { CryptoSource } from './pkce';
import { newPkce, queryOf } from './pkce';

export const DEVICE_NAME_MAX = 100;

/**
 * Signs in with a password and connects the app to the new session. The password gives a session in the phone's cookie
 * store; that one is traded for a session of the app's own and ended.
 */
export async function signIn(
  hub: string,
  email: string,
  password: string,
  crypto: CryptoSource,
  deviceName: string,
  secondFactor = '',
): Promise<string> {
  const calls = openCalls(hub);
  await unwrap(calls.POST('/auth/password', { body: { email: email.trim(), password } }));
  let session: string;
  try {
    const code = secondFactor.trim();
    if (code !== '') await unwrap(calls.POST('/auth/second-factor', { body: { code } }));
    session = await tradeCookies(hub, crypto, deviceName);
  } finally {
    await inTime(calls.POST('/auth/logout'), FAREWELL_MS).catch(() => {});
    await inTime(clearCookieJar()).catch(() => {});
  }
  await enter(hub, session);
  return session;
}

async function tradeCookies(hub: string, crypto: CryptoSource, deviceName: string): Promise<string> {
  const { verifier, challenge, state } = await newPkce(crypto);
  const name = deviceName.slice(0, DEVICE_NAME_MAX);
  const body = { challenge, state, redirect_port: TRADE_PORT, name };
  const { redirect } = await unwrap(openCalls(hub).POST('/auth/desktop/code', { body }));
  const answer = queryOf(redirect);
  const code = answer.get('code');
  if (answer.get('state') !== state || !code) {
    throw new ApiError(0, 'unknown', "The hub's answer did not match. Try again.");
  }
  return tradeCode(hub, code, verifier);
}

/** Gives the session that a one-time code stands for. */
export async function tradeCode(hub: string, code: string, verifier: string): Promise<string> {
  // Without the cookie store: a cookie in the answer would take the place of the one that is still to be ended.
  const request = { body: { code, verifier }, credentials: 'omit', ...SENT_SURELY } as const;
  return (await unwrap(openCalls(hub).POST('/auth/desktop/token', request))).session;
}
