// Every route as Android draws it, against the local hub: with sound answers, and with holes in all of them.
import fs from 'node:fs';

import type { Href } from 'expo-router';
import { router } from 'expo-router';
import { act, renderRouter, screen } from 'expo-router/testing-library';
import { createHub } from 'local-hub/create-hub';
import { ADDRESSES, SIGNED_OUT_ADDRESSES } from 'local-hub/sample/addresses';
import { connectInProcess } from 'local-hub/testing/in-process';
import { layOut, phoneFaults } from 'local-hub/testing/phone-drawing';
import { randomFrom } from 'local-hub/testing/storms';

import { keep } from '@/core/hub/account/kept-sign-in';
import { DEFAULT_HUB, STORE_KEY } from '@/core/hub/client/settings';
import { isRecord } from '@/lib/wire-data';
import { deleteSecret } from '@/platform/secure-store';

// The router's stand-in for it lacks what the app uses.
jest.dontMock('react-native-reanimated');
// Jest measures nothing, and a list whose rows have no height would draw for ever.
jest.mock('@shopify/flash-list/dist/recyclerview/utils/measureLayout', () => {
  const measured = (height: number) => () => ({ x: 0, y: 0, width: 360, height });
  return {
    ...jest.requireActual('@shopify/flash-list/dist/recyclerview/utils/measureLayout'),
    measureParentSize: measured(800),
    measureFirstChildLayout: measured(800),
    measureItemLayout: measured(60),
  };
});
jest.mock('expo-font', () => ({ useFonts: () => [true, null] }));
jest.mock('react-native-webview', () => ({ WebView: 'WebView' }));
jest.mock('expo-screen-capture', () => ({ usePreventScreenCapture() {} }));
jest.mock('@/platform/cookie-jar', () => ({ clearCookieJar: async () => {} }));
jest.mock('@/platform/push-token', () => ({ onPushToken: () => () => {}, mayNotify: async () => false }));
jest.mock('@/platform/notifications', () => ({ decideNotifications() {}, onNotificationTapped: () => () => {} }));

const mockFront = {
  now: true,
  listeners: new Set<(inFront: boolean) => void>(),
  set(inFront: boolean) {
    this.now = inFront;
    this.listeners.forEach((tell) => tell(inFront));
  },
};
jest.mock('@/platform/app-in-front', () => ({
  appInFront: () => mockFront.now,
  subscribeAppInFront(listener: () => void) {
    mockFront.listeners.add(listener);
    return () => mockFront.listeners.delete(listener);
  },
}));

jest.setTimeout(300_000);

const hub = createHub();
connectInProcess(hub);
const errors = jest.spyOn(console, 'error').mockImplementation(() => {});

/** Lets answers come and lists draw their rows. */
async function live() {
  for (let turn = 0; turn < 4; turn++) {
    await act(() => jest.advanceTimersByTimeAsync(150));
    layOut(screen.root);
  }
}

/** What is wrong at each address. */
async function faultsAt(addresses: Record<string, string[]>, faults: () => string[]) {
  const found: string[] = [];
  renderRouter('src/app');
  await live();
  for (const address of Object.values(addresses).flat()) {
    errors.mockClear();
    act(() => router.push(address as Href));
    await live();
    found.push(...faults().map((fault) => `${address}: ${fault}`));
    act(() => (router.canDismiss() ? router.dismissAll() : undefined));
  }
  return [...new Set(found)];
}

const logged = () => errors.mock.calls.map((parts) => parts.map(String).join(' ').slice(0, 400));
const anyFault = () => [...logged(), ...phoneFaults(screen.toJSON())];
const signIn = () => keep({ hub: DEFAULT_HUB, token: hub.startSession('p-mara').token });

test('every route has a sample address', () => {
  const files = fs.readdirSync('src/app', { recursive: true }) as string[];
  const routes = files.filter((file) => /(?<!_layout)\.tsx$/.test(file)).map((file) => file.replace('.tsx', ''));
  expect(Object.keys({ ...ADDRESSES, ...SIGNED_OUT_ADDRESSES }).sort()).toEqual(routes.sort());
});

test('the routes of somebody who is signed out draw', async () => {
  await deleteSecret(STORE_KEY);
  expect(await faultsAt(SIGNED_OUT_ADDRESSES, anyFault)).toEqual([]);
});

test('every route draws what the phone can draw', async () => {
  await signIn();
  expect(await faultsAt(ADDRESSES, anyFault)).toEqual([]);
});

test('a covered screen, and the app in the background, ask the hub for nothing', async () => {
  await signIn();
  renderRouter('src/app');
  /** By call, where it was first heard. */
  const asked: Record<string, string> = {};
  async function listen(when: string) {
    await live();
    // Presence goes on for as long as the app is in use.
    hub.faults.follow((call) => void (call.endsWith('/presence') || (asked[call] ??= when)));
    await act(() => jest.advanceTimersByTimeAsync(125_000));
    hub.faults.clear();
  }
  for (const address of Object.values(ADDRESSES).flat()) {
    act(() => router.push(address as Href));
    await live();
    act(() => mockFront.set(false));
    await listen(`${address} in the background`);
    act(() => mockFront.set(true));
    act(() => router.push('/nowhere' as Href));
    await listen(`${address} covered`);
    act(() => router.dismissAll());
  }
  expect(asked).toEqual({});
});

/** One field in ten becomes null or goes. */
function withHoles(value: unknown, random: () => number): unknown {
  if (Array.isArray(value)) return value.map((item) => withHoles(item, random));
  if (!isRecord(value)) return value;
  const hole = () => (random() < 0.5 ? null : undefined);
  return Object.fromEntries(
    Object.entries(value).map(([name, field]) => [name, random() < 0.1 ? hole() : withHoles(field, random)]),
  );
}

test.each([1, 2, 3])('no route crashes on answers with holes (seed %i)', async (seed) => {
  const random = randomFrom(seed);
  hub.faults.on('GET', { garble: (answer) => withHoles(answer, random) });
  await signIn();
  // Records that have lost their ids share a key in their list.
  const crashes = () => anyFault().filter((fault) => !fault.includes('the same key'));
  expect(await faultsAt(ADDRESSES, crashes)).toEqual([]);
});
