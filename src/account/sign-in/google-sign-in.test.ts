/*
 * Plays a Google sign-in from start to exchange against the hub that testPhone supplies. start()
 * keeps a pending sign-in and gives its address, chooseAtGoogle() stands in for the browser, and
 * finishGoogleSignIn trades the returned link for a token. The tests share one client, one
 * connection and one pending sign-in. The connection is reset before each test, so tests that
 * others follow sign out at their end when they have signed somebody in.
 */
import { testPhone } from 'local-hub/testing/phone';

import { signOutEverywhere } from '@/core/hub/account/accounts';
import { keptAccounts } from '@/core/hub/account/kept-accounts';
import { queryOf } from '@/core/hub/account/pkce';
import { systemRandom } from '@/core/hub/account/system-random';
import { connection, setConnection } from '@/core/hub/client/connection';
import { DEFAULT_HUB, DEVICE_NAME } from '@/core/hub/client/settings';
import { meQuery } from '@/core/hub/people/queries';

import type * as SignInPage from '@/platform/sign-in-page';

import { finishGoogleSignIn, googleSignInAddress } from './google-sign-in';

jest.mock('@/platform/push-token', () => ({}));

const { hub, client, session } = testPhone('p-ines');
/**
 * A new start replaces the pending sign-in of the one before, so the order of calls decides which
 * link still counts.
 */
const start = () => googleSignInAddress(DEFAULT_HUB, systemRandom, DEVICE_NAME);
const NOT_OURS = 'This sign-in did not start on this phone. Try Continue with Google again.';

/** What the person does in the browser. Gives the link that brings them back. */
async function chooseAtGoogle(address: string, person: string) {
  // Taking `next` out of the address carries the challenge and state of that very start through
  // the hub.
  const query = new URLSearchParams({ next: queryOf(address).get('next') ?? '', person, app: 'phone' });
  // The redirect is not followed: its Location header is the link that would open the app.
  const answer = await hub.fetch(new Request(`${DEFAULT_HUB}/api/v1/auth/google/return?${query}`));
  return answer.headers.get('Location') ?? '';
}

beforeEach(() => setConnection({ hub: DEFAULT_HUB, token: null }));

test('the hub is asked to come back to the app, with the device’s name cut', async () => {
  const address = await googleSignInAddress(DEFAULT_HUB, systemRandom, 'A phone '.repeat(20));
  const next = queryOf(address).get('next') ?? '';
  expect(address).toMatch(
    /^https:\/\/hub\.test\/api\/v1\/auth\/google\/start\?next=%2Fsign-in%2Fdesktop%3Fchallenge%3D/,
  );
  // URLSearchParams keeps the order of insertion and writes a space as +, so the pattern also
  // fixes the order of the parameters.
  expect(next).toMatch(
    /^\/sign-in\/desktop\?challenge=[\w-]{43}&state=[\w-]{22}&redirect_port=1&target=app&name=A\+phone/,
  );
  // The name given is 8 × 20 = 160 characters long.
  expect(queryOf(next).get('name')).toHaveLength(100);
});

test('a link signs in once, and a foreign one changes nothing', async () => {
  // Without a state the link is refused, whether or not an earlier test left a sign-in pending.
  await expect(finishGoogleSignIn(client, 'orvane://signed-in?code=a')).rejects.toThrow(NOT_OURS);
  const old = await chooseAtGoogle(await start(), 'p-tom');
  const link = await chooseAtGoogle(await start(), 'p-tom');
  // In turn: the state of a replaced start, a made-up state, and an empty code. A refusal comes
  // before the pending sign-in is forgotten, so the genuine link still works afterwards.
  for (const foreign of [old, link.replace(/state=[^&]*/, 'state=x'), link.replace(/code=[^&]*/, 'code=')]) {
    await expect(finishGoogleSignIn(client, foreign)).rejects.toThrow(NOT_OURS);
  }
  const token = await finishGoogleSignIn(client, link);
  expect(connection()).toEqual({ hub: DEFAULT_HUB, token });
  // The first success forgot the pending sign-in, so nothing is left to match.
  await expect(finishGoogleSignIn(client, link)).rejects.toThrow(NOT_OURS);
  await signOutEverywhere(client);
});

test('a sign-in outlives the app for some minutes', async () => {
  const link = await chooseAtGoogle(await start(), 'p-tom');
  // The limit is exclusive: a sign-in that is exactly 15 minutes old is already refused.
  const now = jest.spyOn(Date, 'now').mockReturnValue(Date.now() + 15 * 60_000);
  await expect(finishGoogleSignIn(client, link)).rejects.toThrow(NOT_OURS);
  now.mockRestore();

  let nextLife: typeof SignInPage | undefined;
  // A fresh module registry has none of the first copy's memory, as after a restart, so what it
  // reads must have been stored outside the module.
  jest.isolateModules(() => (nextLife = jest.requireActual('@/platform/sign-in-page')));
  expect(await nextLife?.keptUntilReturn()).toContain('verifier');
});

test('the session stays out of the cookie store, from where it would ride on the next account’s socket', async () => {
  await finishGoogleSignIn(client, await chooseAtGoogle(await start(), 'p-tom'));
  // No token is passed along, so a cookie is all that could identify the account here.
  const answer = await fetch(`${DEFAULT_HUB}/api/v1/me`, { credentials: 'include' });
  expect(answer.status).toBe(401);
  await signOutEverywhere(client);
});

test('whoever has signed in meanwhile stays signed in beside', async () => {
  const link = await chooseAtGoogle(await start(), 'p-tom');
  setConnection({ hub: DEFAULT_HUB, token: session.token });
  await client.fetchQuery(meQuery);
  await finishGoogleSignIn(client, link);
  // The cache held p-ines from the fetch above, so this also shows that her answer is not served
  // to p-tom.
  expect(await client.fetchQuery(meQuery)).toMatchObject({ person_id: 'p-tom' });
  expect(await keptAccounts()).toMatchObject([{ personId: 'p-ines', name: 'Inês Carvalho' }]);
});
