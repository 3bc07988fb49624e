import { act, render } from '@testing-library/react-native';
import { testPhone } from 'local-hub/testing/phone';

import {
  addAccount,
  enter,
  noteShown,
  signOutEverywhere,
  signOutHere,
  switchAccount,
} from '@/core/hub/account/accounts';
import { connection } from '@/core/hub/client/connection';
import { DEFAULT_HUB } from '@/core/hub/client/settings';
import { meQuery } from '@/core/hub/people/queries';
import { startAfresh } from '@/core/hub/query-client';

import { NoticeBridge } from './notice-bridge';

let mockListed: unknown[];
let mockPath = '/';
jest.mock('@/platform/notifications', () => ({
  takeAwayNotices: async (isOver: (notification: unknown) => boolean) => {
    mockListed = mockListed.filter((notification) => !isOver(notification));
  },
}));
jest.mock('@/platform/push-token', () => ({}));
jest.mock('expo-router', () => ({ usePathname: () => mockPath }));

const { hub, client } = testPhone('p-mara');
const notice = (person_id?: string) => ({ request: { content: { data: { kind: 'calendar', person_id } } } });
const ofMara = notice('p-mara');
const ofInes = notice('p-ines');
const ofSomebody = notice();

/** Lets the hub say who is shown, and the phone take notifications away. */
const settle = () =>
  act(async () => {
    if (connection().token !== null) await noteShown(await client.fetchQuery(meQuery), connection());
    await new Promise((resolve) => setTimeout(resolve, 50));
  });

test('notifications go with a sign-out, but stay for everybody who is still signed in', async () => {
  mockListed = [ofMara, ofInes, ofSomebody];
  render(<NoticeBridge />);
  await settle();
  await act(() => addAccount(client));
  await settle();
  await act(() => enter(DEFAULT_HUB, hub.startSession('p-ines').token));
  await settle();
  await act(() => switchAccount(client, 'p-mara'));
  await settle();
  // As when the company changes.
  act(() => startAfresh(client));
  await settle();
  expect(mockListed).toEqual([ofMara, ofInes, ofSomebody]);
  await act(() => signOutHere(client));
  await settle();
  expect(mockListed).toEqual([ofInes]);
  await act(() => signOutHere(client));
  await settle();
  expect(mockListed).toEqual([]);

  mockListed = [ofMara, ofInes, ofSomebody];
  await act(() => enter(DEFAULT_HUB, hub.startSession('p-mara').token));
  await settle();
  await act(() => addAccount(client));
  await act(() => enter(DEFAULT_HUB, hub.startSession('p-ines').token));
  await settle();
  await act(() => signOutEverywhere(client));
  await settle();
  expect(mockListed).toEqual([]);
});

test('whoever looks at their calendar takes no reminder away from another account', async () => {
  mockPath = '/calendar';
  mockListed = [ofMara, ofInes, ofSomebody];
  await enter(DEFAULT_HUB, hub.startSession('p-mara').token);
  render(<NoticeBridge />);
  await settle();
  expect(mockListed).toEqual([ofInes]);
});
