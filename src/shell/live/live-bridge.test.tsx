/*
 * Mounts the live socket and the notification bridge against a sample hub, with the phone's own
 * modules mocked and the clock faked. Hub messages come in through hub.announce and taps through
 * mockTap; the tests look at the paths opened, the notices raised, the toasts and the cached data.
 * The app is mounted anew before each test, but the client, the session and module state such as
 * the opener belong to the whole file, so the order of the tests matters.
 */
import { QueryClientProvider } from '@tanstack/react-query';
import { act, render } from '@testing-library/react-native';
import { pass } from 'local-hub/testing/clock';
import { testPhone } from 'local-hub/testing/phone';
import { AppState } from 'react-native';

import { forgetKept, keepAccount } from '@/core/hub/account/kept-accounts';
import { connection } from '@/core/hub/client/connection';
import { DEFAULT_HUB } from '@/core/hub/client/settings';
import { meQuery } from '@/core/hub/people/queries';
import { startAfresh } from '@/core/hub/query-client';
import { subscribeShownPlace } from '@/core/hub/shown-place';
import { setNotify } from '@/shell/notifications/notify-choices';
import { sessionWatch } from '@/shell/notifications/session-watch';
import { toasts } from '@/ui/components/feedback/toasts';

import { LiveBridge, useLiveSocket } from './live-bridge';

/**
 * Jest lifts the jest.mock calls above the imports and lets their factories use these variables
 * because the names begin with "mock". They are read only when a mocked function is called, after
 * the declarations have run.
 */
const mockRaised = jest.fn();
/**
 * The listener of the latest mount. Calling it is a tap on a notification.
 */
let mockTap: (response: unknown) => void;
const mockLaunch = {
  notification: { date: 1, request: { identifier: 'n', content: { data: { kind: 'calendar' } } } },
};
// In a test build the bridge would skip both the question for permission and the registration for
// pushes.
jest.mock('@/shell/test-build', () => ({ TEST_BUILD: false }));
jest.mock('@/platform/push-token', () => ({
  // Permission counts as given only after askPermission has been called.
  mayNotify: async () => mockAsked.mock.calls.length > 0,
  readPushToken: async () => ({ type: 'android', data: 'phone-1' }),
  onPushToken: () => () => {},
}));
const mockAsked = jest.fn();
jest.mock('@/platform/notifications', () => ({
  decideNotifications: () => {},
  createChannel: async () => {},
  askPermission: async () => mockAsked(),
  takeAwayNotices: async () => {},
  raiseNotice: async (channel: string, notice: object) => mockRaised({ channel, ...notice }),
  onNotificationTapped: (listener: typeof mockTap) => {
    mockTap = listener;
    // Every mount hears of the launch notification again at once, so it is up to the opener to
    // drop the repeats.
    listener(mockLaunch);
    return () => {};
  },
}));
const mockOpen = jest.fn();
jest.mock('@/shell/open-path', () => ({ openPath: (path: string) => mockOpen(path) }));

const { hub, client, session } = testPhone('p-mara');
const [tidewater, lantern] = hub.companies;
const asked: string[] = [];
hub.faults.follow((call) => void asked.push(call));

function App() {
  // App stands outside the provider that it renders, so the hook is handed the client.
  useLiveSocket(client);
  return (
    <QueryClientProvider client={client}>
      <LiveBridge />
    </QueryClientProvider>
  );
}
const start = () => render(<App />);
const live = (ms: number) => act(() => pass(ms));

beforeEach(async () => {
  // These three stay real, so that work queued through them still runs while the faked clock
  // stands still.
  jest.useFakeTimers({ doNotFake: ['setImmediate', 'queueMicrotask', 'nextTick'] });
  AppState.currentState = 'active';
  start();
  await live(500);
  // The calls made by the mount itself are dropped, so that a test sees only its own.
  asked.length = 0;
});
afterEach(() => jest.useRealTimers());

test('the notification that launched the app opens once, however often somebody signs in', () => {
  expect(mockOpen.mock.calls).toEqual([['/calendar']]);
  start();
  mockTap(mockLaunch);
  expect(mockOpen).toHaveBeenCalledTimes(1);
  // The same identifier with another date is another notification, so this one opens.
  mockTap({ notification: { ...mockLaunch.notification, date: 2 } });
  expect(mockOpen).toHaveBeenCalledTimes(2);
});

test('a notification for another account or company says whose it is, and opens nothing', async () => {
  const jonas = { hub: DEFAULT_HUB, personId: 'p-jonas', name: 'Jonas Okafor', email: 'jonas@tidewater.example' };
  // Jonas is now a known account while p-ines is not, which is why the two get different answers
  // below.
  await keepAccount({ account: jonas, token: 'secret' });
  mockOpen.mockClear();
  // As when the tap starts the app.
  act(() => startAfresh(client));
  const told: unknown[] = [];
  const places = [['p-ines'], ['p-jonas'], ['p-mara', lantern!.id], ['p-mara', tidewater!.id]];
  for (const [person_id, company_id] of places) {
    // The channel bears the person's id, so the opened path tells whose tap came through.
    const content = { data: { kind: 'chat', channel_id: person_id, person_id, company_id } };
    // Each tap has its own identifier, or the opener could take it for a repeat.
    mockTap({ notification: { request: { identifier: `${person_id} ${company_id}`, content } } });
    await live(50);
    told.push(toasts().at(-1)?.text);
  }
  // The fourth tap fits both account and company. It opens its chat, so its toast is of no
  // interest.
  expect(told.slice(0, 3)).toEqual([
    'This is for an account that has signed out.',
    'This is for Jonas Okafor. Switch to that account first.',
    'This is from another of your companies. Switch to that company first.',
  ]);
  expect(mockOpen.mock.calls).toEqual([['/chat/p-mara']]);
  await forgetKept('p-jonas');
});

test('the phone gets the person’s pushes once they were asked', () => {
  // The mount before the test has already asked and registered.
  expect(session.pushDevice).toMatchObject({ platform: 'android', token: 'phone-1' });
});

test('a session that changes is told of in front, as the person wants it', async () => {
  const { id, title } = tidewater!.threads.find(({ state }) => state === 'idle')!;
  const change = async (state: string) => {
    hub.announce(tidewater!, { type: 'thread.updated', data: { id, state } });
    await live(50);
  };
  // One turn is two changes, and only the return to idle gives a notice.
  const finish = async () => {
    await change('working');
    await change('idle');
  };
  await finish();
  const data = { kind: 'session', thread_id: id, person_id: 'p-mara', company_id: tidewater!.id };
  const notice = { channel: 'sessions', title, body: 'Finished its turn.', data, name: id };
  expect(mockRaised.mock.calls).toEqual([[notice]]);

  // Each of the three turns that follow is held back for one reason: the app is in the background,
  // the session is being looked at, or the choice "done" is off. The count therefore stays at one.
  AppState.currentState = 'background';
  await finish();
  AppState.currentState = 'active';
  sessionWatch.viewing = id;
  await finish();
  sessionWatch.viewing = null;
  setNotify('done', false);
  await finish();
  expect(mockRaised).toHaveBeenCalledTimes(1);
});

test('after a change of company the phone hears of the new one', async () => {
  hub.switchCompany(session, lantern!.id);
  const shownName = () => client.getQueryData(meQuery.queryKey)?.workspace.name;
  // At 900 ms the new company has been read, but the pause of 1000 ms before the next connection
  // is not over.
  await live(900);
  expect(shownName()).toBe('Lantern Works');
  // Nobody hears of this: the next connection is still to come.
  lantern!.name = 'Lantern & Sons';
  // By 1400 ms the phone has connected again, and what it reads then brings the name that was
  // never announced.
  await live(500);
  expect(shownName()).toBe('Lantern & Sons');

  asked.length = 0;
  hub.announce(lantern!, { type: 'member.changed', data: { id: 'x' } });
  await live(500);
  // The message makes members, invites and access stale too, but of these keys only "me" has a
  // query in use here.
  expect(asked).toEqual(['GET /me']);

  // The person writes there already when the hub says so once more.
  const left = jest.fn();
  subscribeShownPlace(left);
  hub.switchCompany(session, lantern!.id);
  // This is longer than the pause, so the new connection is covered as well.
  await live(1500);
  expect(left).not.toHaveBeenCalled();
});

test('a session that the hub ends is over on the phone', async () => {
  hub.endSession(session.token);
  // Once the token is gone the hook's cleanup marks the connection as ended, so no new one follows
  // after the pause.
  await live(500);
  expect(connection().token).toBeNull();
});
