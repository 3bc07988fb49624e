import * as SecureStore from 'expo-secure-store';
import { pass, until } from 'local-hub/testing/clock';
import { testPhone } from 'local-hub/testing/phone';

import { connection, setConnection } from '@/core/hub/client/connection';
import { DEFAULT_HUB, DEVICE_NAME, STORE_KEY } from '@/core/hub/client/settings';
import { meQuery } from '@/core/hub/people/queries';
import { clearSessionData } from '@/core/hub/query-client';
import { shownPlace } from '@/core/hub/shown-place';
import { clearCookieJar } from '@/platform/cookie-jar';
import { readSecret, writeSecret } from '@/platform/secure-store';

import { addAccount, cancelAdding, keepSignIn, noteShown } from './accounts';
import { keptAccounts, takingAccount } from './kept-accounts';
import { hubMoved, keptSignInUnreadable, restoreSignIn } from './restore-sign-in';
import { signIn } from './sign-in';
import { systemRandom } from './system-random';

jest.mock('@/platform/push-token', () => ({}));
jest.mock('@/platform/cookie-jar', () => ({ clearCookieJar: jest.fn(async () => mockPhone.clearCookies()) }));

const mockPhone = testPhone();
const { hub, client } = mockPhone;
const sessionsOf = (person: string) => hub.sessions().filter(({ personId }) => personId === person);
const enterAs = (name: string, password: string, code?: string) =>
  signIn(DEFAULT_HUB, ` ${name}@tidewater.example `, password, systemRandom, DEVICE_NAME, code);

beforeEach(() => {
  for (const { token } of hub.sessions()) hub.endSession(token);
  hub.faults.clear();
  setConnection({ hub: DEFAULT_HUB, token: null });
  clearSessionData(client);
});

test('a password gives the phone a session of its own, and leaves no other behind', async () => {
  const token = await enterAs('ines', 'harbour');
  expect(connection()).toEqual({ hub: DEFAULT_HUB, token });
  expect(sessionsOf('p-ines').map((session) => session.token)).toEqual([token]);
});

test('a phone whose cookie store never answers signs in all the same', async () => {
  const clearing = jest
    .mocked(clearCookieJar)
    .mockClear()
    .mockReturnValueOnce(new Promise(() => {}));
  jest.useFakeTimers({ doNotFake: ['setImmediate', 'nextTick', 'queueMicrotask'] });
  const entered = enterAs('ines', 'harbour');
  // The hash on the way takes real time.
  await until(() => clearing.mock.calls.length > 0);
  await pass(60_000);
  jest.useRealTimers();
  expect(await entered).toBe(connection().token);
});

test('a second factor is asked for, and a wrong one refused', async () => {
  await expect(enterAs('jonas', 'harbour')).rejects.toMatchObject({ code: 'second_factor_required' });
  await expect(enterAs('jonas', 'harbour', '000000')).rejects.toMatchObject({ code: 'wrong_code' });
  expect(sessionsOf('p-jonas')).toEqual([]);
  expect(connection().token).toBeNull();
  await enterAs('jonas', 'harbour', ' 246810 ');
  expect(sessionsOf('p-jonas')).toHaveLength(1);
});

test('an answer that was meant for another sign-in is refused', async () => {
  const { fetch } = hub;
  hub.fetch = async (request) => {
    const answer = await fetch.call(hub, request);
    if (!request.url.endsWith('/auth/desktop/code')) return answer;
    return Response.json({ redirect: 'http://127.0.0.1:1/?code=stolen&state=another' });
  };
  await expect(enterAs('ines', 'harbour')).rejects.toThrow("The hub's answer did not match. Try again.");
  hub.fetch = fetch;
  expect(sessionsOf('p-ines')).toEqual([]);
});

describe('while another account is set aside', () => {
  beforeEach(async () => {
    await enterAs('ines', 'harbour');
    await keepSignIn();
    await addAccount(client);
  });

  test('a wrong password shows the hub’s message and changes nothing', async () => {
    await expect(enterAs('mara', 'harbor')).rejects.toMatchObject({ status: 401, code: 'wrong_password' });
    expect(connection().token).toBeNull();
    expect(takingAccount()).toMatchObject({ personId: 'p-ines' });
  });

  test('going back during a sign-in ends that one', async () => {
    hub.faults.follow((call) => void (call === 'POST /auth/desktop/token' && cancelAdding(client)));
    await expect(enterAs('mara', 'harbour')).rejects.toThrow();
    expect(hub.sessions()).toEqual([expect.objectContaining({ personId: 'p-ines', token: connection().token })]);
    expect(await keptAccounts()).toEqual([]);
    expect(await client.fetchQuery(meQuery)).toMatchObject({ person_id: 'p-ines' });
  });
});

describe('the app starts', () => {
  test('with the sign-in that was kept, and knows whose it is without the hub', async () => {
    const token = await enterAs('ines', 'harbour');
    await keepSignIn();
    await noteShown(await client.fetchQuery(meQuery), connection());
    setConnection({ hub: '', token: null });
    clearSessionData(client);
    await expect(restoreSignIn(client)).resolves.toBe(true);
    expect(connection()).toEqual({ hub: DEFAULT_HUB, token });
    expect(shownPlace()).toEqual({ person: 'p-ines', company: 'tidewater' });
  });

  test('signed out when the sign-in was for another hub, and says once where to go', async () => {
    await writeSecret(STORE_KEY, '{"hub":"https://old.test","token":"t"}');
    await expect(restoreSignIn(client)).resolves.toBe(false);
    expect(connection()).toEqual({ hub: DEFAULT_HUB, token: null });
    expect(await readSecret(STORE_KEY)).toBeNull();
    expect([hubMoved(), hubMoved()]).toEqual(['hub.test', null]);
    expect(keptSignInUnreadable()).toBe(false);
  });

  test('signed out when the secure store cannot be read', async () => {
    jest.spyOn(SecureStore, 'getItemAsync').mockRejectedValueOnce(new Error('locked'));
    await expect(restoreSignIn(client)).resolves.toBe(false);
    expect(keptSignInUnreadable()).toBe(true);
  });
});
