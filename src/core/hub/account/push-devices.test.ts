/*
 * Registers and forgets a test phone at the local hub, with the platform's push token replaced by
 * `mockPhone`. `sent` collects the registrations that reach the hub, so its length tells a
 * repeated call from a skipped one. The module under test remembers the last registered token
 * between tests, which is why each of them starts with `forgetPush`.
 */
import { until } from 'local-hub/testing/clock';
import { testPhone } from 'local-hub/testing/phone';
import { AppState } from 'react-native';

import type { PushToken } from '@/platform/push-token';

import { followPushToken, forgetPush, registerPush } from './push-devices';

const mockPhone = {
  allowed: true,
  token: async (): Promise<PushToken> => ({ type: 'android', data: 'first' }),
  report: (_token: PushToken) => {},
};
// Jest lifts this call above the imports and lets the factory use outer variables whose names
// begin with `mock`. The functions read `mockPhone` only when called, so a test can change its
// fields later.
jest.mock('@/platform/push-token', () => ({
  mayNotify: async () => mockPhone.allowed,
  readPushToken: () => mockPhone.token(),
  onPushToken(listener: (token: PushToken) => void) {
    mockPhone.report = listener;
    return () => (mockPhone.report = () => {});
  },
}));

const { hub, session } = testPhone();
const sent: string[] = [];
hub.faults.follow((call) => void (call === 'POST /me/push-devices' && sent.push(call)));

beforeEach(async () => {
  Object.assign(mockPhone, { allowed: true, token: async () => ({ type: 'android', data: 'first' }) });
  await forgetPush();
  sent.length = 0;
});

test('a phone registers once, again for a new token, and no more after signing out', async () => {
  const reported = (data: string) => registerPush({ type: 'android', data });
  await expect(registerPush()).resolves.toBe('registered');
  expect(session.pushDevice).toMatchObject({ platform: 'android', token: 'first', device_name: 'Orvane on Android' });
  await expect(reported('first')).resolves.toBe('unchanged');
  await expect(reported('second')).resolves.toBe('registered');
  // Two for three calls: `first` and `second` went out, the repeated `first` did not.
  expect(sent).toHaveLength(2);
  await forgetPush();
  expect(session.pushDevice).toBeUndefined();
  // Forgetting also clears the remembered token, so `second` counts as new again.
  await expect(reported('second')).resolves.toBe('registered');
});

test('a token that the platform changes is sent while it is followed', async () => {
  const stop = followPushToken();
  mockPhone.report({ type: 'android', data: 'third' });
  await until(() => session.pushDevice !== undefined);
  expect(session.pushDevice).toMatchObject({ token: 'third' });
  stop();
});

test('a phone that may notify only later registers when the person is back, and not at each return', async () => {
  // The spy must be there before `followPushToken` subscribes: `comeBack` calls the handler that
  // it caught.
  const watch = jest.spyOn(AppState, 'addEventListener');
  const stop = followPushToken();
  const comeBack = () => watch.mock.lastCall![1]('active');
  for (const allowed of [false, true]) {
    mockPhone.allowed = allowed;
    comeBack();
  }
  await until(() => session.pushDevice !== undefined);
  await registerPush();
  comeBack();
  await registerPush();
  // One from the return with leave and one from each direct `registerPush()`, which sends even a
  // known token. The last return adds none.
  expect(sent).toHaveLength(3);
  stop();
});

test('nothing is sent without leave or without a token, and a refusal is no registration', async () => {
  mockPhone.allowed = false;
  await expect(registerPush()).resolves.toBe('not-allowed');
  mockPhone.allowed = true;
  for (const token of [
    { type: 'web', data: 'x' },
    { type: 'android', data: '' },
  ]) {
    mockPhone.token = async () => token;
    await expect(registerPush()).resolves.toBe('no-token');
  }
  // The token never comes, so the fake clock runs through the whole wait of 10,000 ms.
  jest.useFakeTimers();
  mockPhone.token = () => new Promise(() => {});
  const late = registerPush();
  await jest.advanceTimersByTimeAsync(10_000);
  await expect(late).resolves.toBe('no-token');
  jest.useRealTimers();
  expect(sent).toEqual([]);

  hub.faults.on('POST /me/push-devices', { status: 500 });
  const token = { type: 'android', data: 'fourth' };
  await expect(registerPush(token)).resolves.toBe('failed');
  hub.faults.clear();
  // A failed attempt leaves nothing remembered, otherwise the same token would give `unchanged`
  // here.
  await expect(registerPush(token)).resolves.toBe('registered');
});
