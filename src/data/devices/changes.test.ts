/*
 * Makes each change to device asks, shares, uses and links against a test hub, and checks the
 * request, the reads that follow it and the cache afterwards. All queries are shown first, so that
 * a refresh has something to read again. The tests share one hub and one cache, so earlier changes
 * are still there in later rows. Calls for links and port shares are also checked with a caught
 * answer in place of the hub's.
 */
import { testPhone } from 'local-hub/testing/phone';
import { testScreen } from 'local-hub/testing/screen';
import { catchCalls } from 'local-hub/testing/caught-calls';

import {
  useDecideDeviceAsk,
  useDeleteTestDeviceShare,
  useEndTestDeviceUse,
  useForgetDeviceAsk,
  useRevokeDeviceLink,
  useSetTestDeviceShare,
} from './changes';
import { useCreateDeviceLinks, useCreatePortShare, useStopPortShare } from './manage/changes';
import {
  deviceAsksQuery,
  deviceComputersQuery,
  deviceHostSettingsQuery,
  deviceLinksQuery,
  machineTestDevicesQuery,
  testDeviceSharesQuery,
  testDeviceUsesQuery,
} from './queries';
import { portSharesQuery } from './manage/queries';

const phone = testPhone();
const { client, hub } = phone;
const { show, change } = testScreen(phone);

const LAPTOP = 'm-mara-laptop';
const SESSION = 't-tidewater-8';
const DEVICES = `/machines/${LAPTOP}/devices`;
const ASKS = `/threads/${SESSION}/device-asks`;
const LINKS = ['GET /device-links'];
/**
 * What a refresh of testDeviceKeys.all reads again while these queries are shown. The device links
 * are not among them, as they have a key of their own.
 */
const ALL = [
  'GET /devices/computers',
  `GET ${ASKS}`,
  ...['', '/settings', '/shares', '/uses'].map((part) => `GET ${DEVICES}${part}`),
];

// A refresh fetches at once only the queries that are in use. Without this the rows below would
// see no GET after their change.
beforeAll(() =>
  show(
    deviceComputersQuery(SESSION),
    machineTestDevicesQuery(LAPTOP),
    deviceHostSettingsQuery(LAPTOP),
    testDeviceSharesQuery(LAPTOP),
    testDeviceUsesQuery(LAPTOP),
    deviceAsksQuery(SESSION),
    deviceLinksQuery,
  ),
);

/**
 * Reads the cache and not the hub, so a check passes only if the refreshed answer has arrived
 * there.
 */
const asks = () =>
  client.getQueryData(deviceAsksQuery(SESSION).queryKey)?.map(({ machine_id, state }) => `${machine_id} ${state}`);
const shares = () => client.getQueryData(testDeviceSharesQuery(LAPTOP).queryKey);
const device = (id: string) =>
  client.getQueryData(machineTestDevicesQuery(LAPTOP).queryKey)?.devices.find((one) => one.id === id);

// Each row gives the expected request, the change, the reads after it and a check of the cache.
// The order matters: the first row allows m-release, so forgetting m-bench in the second leaves
// just "m-release allowed". Likewise sim-17 first loses one person and keeps its holder, then
// loses the holder.
test.each([
  [
    `POST ${ASKS}/m-release`,
    () => change(() => useDecideDeviceAsk(SESSION), { machineId: 'm-release', allow: true }),
    [`GET ${ASKS}`],
    () => expect(asks()).toEqual(['m-bench allowed', 'm-release allowed']),
  ],
  [
    `DELETE ${ASKS}/m-bench`,
    () => change(() => useForgetDeviceAsk(SESSION), 'm-bench'),
    [`GET ${ASKS}`],
    () => expect(asks()).toEqual(['m-release allowed']),
  ],
  [
    `PUT ${DEVICES}/shares`,
    () =>
      change(() => useSetTestDeviceShare(LAPTOP), {
        device_id: 'emu-9',
        audience: 'people',
        people: ['tidewater-tom'],
        control: false,
      }),
    ALL,
    () =>
      expect(shares()?.filter(({ device_id }) => device_id === 'emu-9')).toMatchObject([
        { device_name: 'Pixel 9', people: [{ name: 'Tom Achterberg' }], control: false },
      ]),
  ],
  [
    `DELETE ${DEVICES}/shares/share-17`,
    () => change(() => useDeleteTestDeviceShare(LAPTOP), 'share-17'),
    ALL,
    () => expect(shares()).toHaveLength(1),
  ],
  [
    `POST ${DEVICES}/end`,
    () => change(() => useEndTestDeviceUse(LAPTOP), { device: 'sim-17', person: 'tidewater-tom' }),
    ALL,
    () => expect(device('sim-17')).toMatchObject({ holder: { agent: true }, watchers: [{ name: 'Yuki Tanabe' }] }),
  ],
  [
    `POST ${DEVICES}/end`,
    () => change(() => useEndTestDeviceUse(LAPTOP), { device: 'sim-17' }),
    ALL,
    () => expect(device('sim-17')).not.toHaveProperty('holder'),
  ],
  [
    'DELETE /device-links/link-1',
    () => change(useRevokeDeviceLink, 'link-1'),
    LINKS,
    () => expect(client.getQueryData(deviceLinksQuery.queryKey)).toHaveLength(3),
  ],
])('%s', async (request, make, read, check) => {
  // The first call has to be the change itself; what follows it are the reads.
  const { asked, waited, error } = await make();
  expect(error).toBeUndefined();
  expect(asked[0]).toBe(request);
  // The reads have no fixed order, so both sides are sorted. The copy keeps the row's own array,
  // which may be the shared ALL, unchanged.
  expect(asked.slice(1).sort()).toEqual([...read].sort());
  expect(waited).toBe(true);
  check();
});

test('a share that would reach the computer asks for a confirmation', async () => {
  // Sharing the same device with `control: false` goes through in the table above; here control is
  // given to a whole project, and the hub refuses until that is confirmed.
  const body = { device_id: 'emu-9', audience: 'project', project_id: 'harbour', control: true } as const;
  const { error } = await change(() => useSetTestDeviceShare(LAPTOP), body);
  expect(error).toMatchObject({ status: 422, code: 'confirm_reach' });
});

test('a session can choose its own computer, the person’s others, and what is shared', async () => {
  const relations = async (thread: string) =>
    (await client.fetchQuery(deviceComputersQuery(thread))).map(({ relation, name, watch }) => [relation, name, watch]);
  const shared = [
    ['shared', 'Jonas’s ThinkPad', false],
    ['shared', 'Inês’s Mac mini in the wet lab, under the wave tank', true],
  ];
  // With a session, the computer it runs on has the relation 'session' and isn't repeated among
  // the person's own.
  await expect(relations(SESSION)).resolves.toEqual([
    ['session', 'Mara’s MacBook Pro', false],
    ['own', 'workshop-desk', false],
    ...shared,
  ]);
  // Without a session no computer is special, so the same MacBook counts as 'own'.
  await expect(relations('')).resolves.toEqual([
    ['own', 'Mara’s MacBook Pro', false],
    ['own', 'workshop-desk', false],
    ...shared,
  ]);
});

test('a computer that was removed shares nothing any more', async () => {
  const company = hub.companies[0]!;
  const { machines } = company;
  company.machines = machines.filter(({ id }) => id !== 'm-jonas');
  // The test before has cached the answer for an empty thread, so a stale time of 0 is needed to
  // ask the hub again.
  const computers = await client.fetchQuery({ ...deviceComputersQuery(''), staleTime: 0 });
  // Put back before the expectation, so a failure there can't leave the shared hub without the
  // computer.
  company.machines = machines;
  // Of the two shared computers only the one with `watch: true` is left; the ThinkPad has gone
  // with its machine.
  expect(computers.filter(({ relation }) => relation === 'shared')).toMatchObject([{ watch: true }]);
});

test('another’s computer keeps its settings to itself, and without an id nothing is asked', async () => {
  await expect(client.fetchQuery(deviceHostSettingsQuery('m-jonas'))).rejects.toMatchObject({
    status: 403,
    message: 'This computer is not yours.',
  });
  const asked: string[] = [];
  hub.faults.follow((call) => void asked.push(call));
  // Following starts before the queries are shown, so a request made on showing them would be
  // recorded.
  await show(
    ...[machineTestDevicesQuery(''), deviceHostSettingsQuery(''), testDeviceSharesQuery(''), testDeviceUsesQuery('')],
    deviceAsksQuery(''),
  );
  expect(asked).toEqual([]);
});

describe('what no screen does yet', () => {
  // One answer serves both lists, as it has `links` for the one read and `shares` for the other.
  const answer = { links: [], shares: [] };

  beforeAll(async () => {
    // Has to come before `show`, which already reads the port shares.
    catchCalls(answer);
    await show(portSharesQuery);
  });

  test.each([
    ['POST /device-links', { to: 'm' }, () => change(useCreateDeviceLinks, { to: 'm' }), 'GET /device-links'],
    ['POST /port-shares', { port: 1 }, () => change(useCreatePortShare, { port: 1 }), 'GET /port-shares'],
    ['DELETE /port-shares/p', undefined, () => change(useStopPortShare, 'p'), 'GET /port-shares'],
  ])('%s with %j', async (request, body, make, read) => {
    // A new catcher for each row, so `sent` starts empty and holds only the calls of this change.
    const sent = catchCalls(answer);
    await make();
    // A DELETE has no body; toEqual treats an undefined `body` like a missing one.
    expect(sent).toEqual([{ request, body }, { request: read }]);
  });
});
