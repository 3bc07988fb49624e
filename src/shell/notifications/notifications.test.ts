import { setHubLost } from '@/core/hub/reads/lost-hub';

import './notifications';
import { NOTIFY_EVENTS, setNotify } from './notify-choices';
import { sessionWatch } from './session-watch';

let mockInFront: boolean;
let mockShows: (notification: unknown) => boolean;
jest.mock('@/platform/app-in-front', () => ({ appInFront: () => mockInFront }));
jest.mock('@/platform/notifications', () => ({
  decideNotifications: (shows: typeof mockShows) => (mockShows = shows),
}));

const SESSION = { kind: 'session', thread_id: 't-1' };
const pushed = (data: object) => ({ request: { trigger: { type: 'push', remoteMessage: { data } }, content: {} } });

test.each<[string, boolean, object, { inFront?: boolean; lost?: boolean; viewing?: string; quiet?: boolean }]>([
  ['about a session, while the app is in front', false, pushed(SESSION), {}],
  ['about a session, while it is not', true, pushed(SESSION), { inFront: false }],
  ['about a session, while no live socket tells of it', true, pushed(SESSION), { lost: true }],
  ['about the session that somebody looks at', false, pushed(SESSION), { lost: true, viewing: 't-1' }],
  ['about a session, for somebody who wants none in front', false, pushed(SESSION), { lost: true, quiet: true }],
  ['about a chat', true, pushed({ kind: 'chat', channel_id: 'c-1' }), {}],
  ['that the app has raised itself', true, { request: { trigger: null, content: { data: SESSION } } }, {}],
])('a notification %s: shown %s', (_, shown, notification, { inFront = true, lost, viewing, quiet }) => {
  mockInFront = inFront;
  setHubLost(!!lost);
  sessionWatch.viewing = viewing ?? null;
  NOTIFY_EVENTS.forEach((event) => setNotify(event, !quiet));
  expect(mockShows(notification)).toBe(shown);
});
