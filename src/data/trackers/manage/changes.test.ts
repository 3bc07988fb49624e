import { testPhone } from 'local-hub/testing/phone';
import { testScreen } from 'local-hub/testing/screen';

import { issuesQuery } from '@/data/issues/queries';

import {
  useBindTracker,
  useConnectTracker,
  useDisconnectTracker,
  useMoveTrackerBinding,
  useSyncTrackerBinding,
  useUnbindTracker,
} from './changes';
import { projectTrackerBindingsQuery, trackerScopesQuery, trackersQuery } from './queries';

const phone = testPhone();
const { show, change } = testScreen(phone);

const P = 'calibration';
const BINDING = 'lab-calibration';
const READ = [
  'GET /trackers',
  'GET /trackers/lab/scopes',
  `GET /projects/${P}/tracker-bindings`,
  `GET /projects/${P}/issues`,
];

beforeAll(() => show(trackersQuery, trackerScopesQuery('lab'), projectTrackerBindingsQuery(P), issuesQuery(P, {})));

const tank = { project_id: P, scope_id: 'TANK' };

test.each([
  ['POST /trackers', () => change(useConnectTracker, { kind: 'linear', key: 'k' })],
  [`POST /tracker-bindings/${BINDING}/sync`, () => change(useSyncTrackerBinding, BINDING)],
  [`POST /tracker-bindings/${BINDING}/move`, () => change(useMoveTrackerBinding, BINDING)],
])('%s', async (request, make) => {
  const { asked, error } = await make();
  expect(error).toBeUndefined();
  expect(asked).toEqual([request, ...READ]);
});

test('a tracker that is bound to a project stays bound when its first copy fails', async () => {
  const { fetch } = globalThis;
  globalThis.fetch = async (request, init) =>
    (request as Request).url.endsWith('/sync') ? new Response('', { status: 500 }) : fetch(request, init);
  const { answer, error } = await change(() => useBindTracker('lab'), tank);
  globalThis.fetch = fetch;
  expect(error).toBeUndefined();
  expect(answer).toMatchObject(tank);

  const unbound = await change(useUnbindTracker, answer!.id);
  expect(unbound.asked).toEqual([`DELETE /tracker-bindings/${answer!.id}`, ...READ]);
});

test('a tracker is disconnected', async () => {
  const { asked } = await change(useDisconnectTracker, 'lab');
  expect(asked.slice(0, 2)).toEqual(['DELETE /trackers/lab', 'GET /trackers']);
});
