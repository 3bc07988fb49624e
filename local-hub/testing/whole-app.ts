// The whole app in a unit test: its real routes as Android draws them, against a hub.
import type { Href } from 'expo-router';
import { router } from 'expo-router';
import { act, fireEvent, renderRouter, screen } from 'expo-router/testing-library';
import type { AppStateStatus } from 'react-native';
import { AppState } from 'react-native';

import { saveSignIn } from '@/core/hub/account/kept-sign-in';
import { DEFAULT_HUB } from '@/core/hub/client/settings';

import { createHub } from '../create-hub';
import { connectInProcess } from './in-process';
import { layOut, phoneFaults } from './phone-drawing';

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
jest.mock('@react-native-community/datetimepicker', () => ({}));
jest.mock('expo-screen-capture', () => ({ usePreventScreenCapture() {} }));
jest.mock('@/platform/cookie-jar', () => ({ clearCookieJar: async () => {} }));
jest.mock('@/platform/push-token', () => ({ onPushToken: () => () => {}, mayNotify: async () => false }));
jest.mock('@/platform/notifications', () => jest.requireActual('@/platform/notifications.web'));

const front = new Set<(state: AppStateStatus) => void>();
jest.spyOn(AppState, 'addEventListener').mockImplementation((_change, listener) => {
  front.add(listener);
  return { remove: () => front.delete(listener) } as never;
});

export function setInFront(inFront: boolean) {
  AppState.currentState = inFront ? 'active' : 'background';
  act(() => front.forEach((tell) => tell(AppState.currentState)));
}

jest.setTimeout(600_000);

export const hub = createHub();
connectInProcess(hub);
const errors = jest.spyOn(console, 'error').mockImplementation(() => {});

/** Lets answers come and lists draw their rows. */
export async function live() {
  for (let turn = 0; turn < 4; turn++) {
    await act(() => jest.advanceTimersByTimeAsync(150));
    layOut(screen.root);
  }
}

/** Presses a key, or holds it when its name begins with "hold": "hold message-1". */
export async function press(key: string | RegExp) {
  const held = typeof key === 'string' && key.startsWith('hold ');
  fireEvent(screen.getAllByTestId(held ? key.slice(5) : key)[0]!, held ? 'longPress' : 'press');
  await live();
}

/** What is wrong at each address. */
export async function faultsAt(addresses: Record<string, string[]>, faults: () => string[]) {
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
export const anyFault = () => [...logged(), ...phoneFaults(screen.toJSON())];
export const signIn = () => saveSignIn({ hub: DEFAULT_HUB, token: hub.startSession('p-mara').token });
