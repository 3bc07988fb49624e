// The app with its real routes, as Android starts it and hands it links and notifications.
import type { Href } from 'expo-router';
import { router } from 'expo-router';
import { act, fireEvent, renderRouter, screen } from 'expo-router/testing-library';
import { createHub } from 'local-hub/create-hub';
import { connectInProcess } from 'local-hub/testing/in-process';
import { Alert } from 'react-native';

import { keepAccount } from '@/core/hub/account/kept-accounts';
import { saveSignIn } from '@/core/hub/account/kept-sign-in';
import { queryOf } from '@/core/hub/account/pkce';
import { connection } from '@/core/hub/client/connection';
import { DEFAULT_HUB, STORE_KEY } from '@/core/hub/client/settings';
import { deleteSecret } from '@/platform/secure-store';
import { shownPath } from '@/ui/components/keys/push-once';

const mockPhone = {
  fonts: [true, null] as [boolean, Error | null],
  tapped: null as unknown,
  /** The page that the browser was sent to, and the link with which it came back. */
  page: '',
  link: null as string | null,
};
jest.mock('expo-font', () => ({ useFonts: () => mockPhone.fonts }));
jest.mock('@/platform/cookie-jar', () => ({ clearCookieJar: async () => {} }));
jest.mock('@/platform/push-token', () => ({ onPushToken: () => () => {} }));
jest.mock('@/platform/notifications', () => ({
  ...jest.requireActual('@/platform/notifications.web'),
  onNotificationTapped: (listener: (response: unknown) => void) => {
    listener(mockPhone.tapped);
    return () => {};
  },
}));
jest.mock('@/platform/sign-in-page', () => ({
  ...jest.requireActual('@/platform/sign-in-page'),
  openSignInPage: async (page: string) => void (mockPhone.page = page),
  useReturnLink: () => mockPhone.link,
}));

const hub = createHub();
connectInProcess(hub);

const live = () => act(() => jest.advanceTimersByTimeAsync(100));

async function start(person: string | null, initialUrl = '/') {
  await (person ? saveSignIn({ hub: DEFAULT_HUB, token: hub.startSession(person).token }) : deleteSecret(STORE_KEY));
  const app = renderRouter({ appDir: 'src/app', overrides: { '(tabs)/index': () => null } }, { initialUrl });
  await live();
  /** The screens from the bottom to the top. */
  return () => app.getRouterState()?.routes[0]?.state?.routes.map(({ name }) => name);
}

async function openLink(link: string) {
  mockPhone.link = link;
  act(() => router.navigate('/signed-in'));
  await live();
}

/** Sends the person to Google. Gives the link that will bring them back. */
async function continueWithGoogle(person: string) {
  fireEvent.press(await screen.findByTestId('sign-in-google'));
  mockPhone.page = '';
  while (mockPhone.page === '') await live();
  const query = new URLSearchParams({ next: queryOf(mockPhone.page).get('next') ?? '', person, app: 'phone' });
  const answer = await hub.fetch(new Request(`${DEFAULT_HUB}/api/v1/auth/google/return?${query}`));
  return answer.headers.get('Location') ?? '';
}

const shownPerson = () => hub.session(connection().token ?? undefined)?.personId;

beforeEach(() => Object.assign(mockPhone, { fonts: [true, null], tapped: null, link: null }));

test('the notification that starts the app opens above the tabs', async () => {
  mockPhone.tapped = { notification: { request: { content: { data: { kind: 'device', machine_id: 'm-1' } } } } };
  const stack = await start('p-mara');
  expect(stack()).toEqual(['(tabs)', 'vitals/[machineId]']);
});

test('the app starts without its fonts', async () => {
  mockPhone.fonts = [false, new Error('No such file.')];
  await start(null);
  expect(screen.getByTestId('sign-in-submit')).toBeOnTheScreen();
});

test('a Google sign-in comes back to the running app, and lasts until the hub ends it, which the app says', async () => {
  const told = jest.spyOn(Alert, 'alert').mockImplementation();
  const stack = await start(null);
  await openLink(await continueWithGoogle('p-tom'));
  expect(stack()).toEqual(['(tabs)']);
  expect(shownPerson()).toBe('p-tom');
  hub.endSession(connection().token!);
  await live();
  expect(stack()).toEqual(['sign-in']);
  expect(told.mock.lastCall?.slice(0, 2)).toEqual(['Tom Achterberg was signed out', 'Sign in again to go on.']);
});

test.each([
  ['a chat closes', ['/chat/c-harbour'], '/'],
  ['a form under the tabs closes', ['/issue/new', '/calendar'], '/calendar'],
])('another account takes the place of one that the hub ended: %s', async (_what, opened, path) => {
  const told = jest.spyOn(Alert, 'alert').mockImplementation();
  const stack = await start('p-ines');
  await keepAccount({
    account: { hub: DEFAULT_HUB, personId: 'p-jonas', name: 'Jonas Okafor', email: 'jonas@tidewater.example' },
    token: hub.startSession('p-jonas').token,
  });
  for (const place of opened) act(() => router.push(place as Href));
  hub.endSession(connection().token!);
  await live();
  await live();
  expect(shownPerson()).toBe('p-jonas');
  expect([shownPath(), stack()]).toEqual([path, ['(tabs)']]);
  expect(told.mock.lastCall?.[1]).toBe('Jonas Okafor is shown now.');
});

test.each([
  [null, 'sign-in'],
  ['p-mara', '(tabs)'],
])('a foreign link leads %s back to %s', async (person, place) => {
  const stack = await start(person);
  await openLink('orvane://signed-in?code=a&state=b');
  fireEvent.press(screen.getByTestId('back-to-sign-in'));
  await live();
  expect(stack()).toEqual([place]);
});
