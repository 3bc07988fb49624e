import { testPhone } from 'local-hub/testing/phone';

import { connection, setConnection } from '@/core/hub/client/connection';

import { mobilePlace, PhonePresence } from './phone-presence';
import { PRESENCE_KEEP_MINUTES, PresenceMarks } from './presence-marks';
import type { PresencePlace } from './records';

const MINUTE = 60_000;
const NINE = Date.parse('2026-03-02T09:00:00.000Z');
const ID = '0F8FAD5B-d9cb-469f-a165-70867728950e';

const session = (thread?: string): PresencePlace => ({ place: 'session', thread });
const CHAT: PresencePlace = { place: 'chat' };
const OTHER: PresencePlace = { place: 'other' };

test.each<[string, PresencePlace]>([
  [`/session/${ID}/files`, session(ID.toLowerCase())],
  ['/session/short', OTHER],
  ['/', session()],
  ['/issue/p/i', { place: 'issue' }],
  ['/project/p/designs', { place: 'issue' }],
  ['/chat', CHAT],
  ['/chat/c', CHAT],
  ['/mail', OTHER],
])('%s is a place', (path, place) => expect(mobilePlace(path)).toEqual(place));

test.each([
  ['a real place stays when the person leaves it', [CHAT, OTHER], { place: 'chat' }],
  ['so does its session', [session('t'), OTHER], { place: 'session', thread_id: 't' }],
  ['the latest real place counts', [session('t'), session()], { place: 'session' }],
  ['nowhere in particular', [OTHER, OTHER], { place: 'other' }],
])('a minute is one place: %s', (_name, places, seen) => {
  const marks = new PresenceMarks();
  places.forEach((place, at) => marks.mark(NINE + at * 15_000, at === 0, place));
  expect(marks.take()).toEqual([{ at: '2026-03-02T09:00:00.000Z', engaged: true, ...seen }]);
  expect(marks.size).toBe(0);
});

test('the oldest minute makes room after a day', () => {
  const marks = new PresenceMarks();
  for (let at = 0; at <= PRESENCE_KEEP_MINUTES; at += 1) marks.mark(NINE + at * MINUTE, false, OTHER);
  expect(marks.size).toBe(PRESENCE_KEEP_MINUTES);
  expect(marks.take()[0]?.at).toBe('2026-03-02T09:01:00.000Z');
});

test('a person is at it for a minute after a touch', () => {
  const phone = new PhonePresence('Phone');
  phone.sample(true, CHAT, NINE);
  phone.touched(NINE + MINUTE);
  phone.sample(true, CHAT, NINE + 2 * MINUTE);
  phone.sample(true, CHAT, NINE + 3 * MINUTE);
  phone.sample(false, CHAT, NINE + 4 * MINUTE);
  expect(phone.marks.take().map(({ engaged }) => engaged)).toEqual([false, true, false]);
});

describe('a report', () => {
  const { hub } = testPhone('p-mara');
  const heard = () => hub.companies[0]!.presence['tidewater-mara'] ?? [];
  const phone = new PhonePresence('Android phone');

  beforeEach(() => {
    phone.marks.take();
    hub.companies[0]!.presence = {};
    phone.sample(true, CHAT, NINE);
  });
  afterEach(() => hub.faults.clear());

  test('reaches the hub, one at a time', async () => {
    const first = phone.flush();
    phone.sample(true, CHAT, NINE + MINUTE);
    await Promise.all([first, phone.flush()]);
    expect(heard()).toEqual([{ at: '2026-03-02T09:00:00.000Z', engaged: false, place: 'chat' }]);
    await phone.flush();
    expect(heard()).toHaveLength(2);
  });

  test.each([
    ['the hub is down', { status: 503 }, 1],
    ['the network is', { lose: 'request' }, 1],
    ['the hub refuses it', { status: 400 }, 0],
  ] as const)('when %s', async (_name, fault, kept) => {
    hub.faults.on('POST /presence', fault);
    await phone.flush();
    expect(phone.marks.size).toBe(kept);
  });

  test('that fails goes with the next one, merged with what was seen since', async () => {
    hub.faults.on('POST /presence', { status: 503 });
    phone.touched(NINE);
    phone.sample(true, CHAT, NINE);
    const sent = phone.flush();
    phone.sample(true, OTHER, NINE + MINUTE + 1);
    phone.sample(true, OTHER, NINE);
    await sent;
    hub.faults.clear();
    await phone.flush();
    expect(heard()).toEqual([
      { at: '2026-03-02T09:00:00.000Z', engaged: true, place: 'chat' },
      { at: '2026-03-02T09:01:00.000Z', engaged: false, place: 'other' },
    ]);
  });

  test('waits while nobody is signed in', async () => {
    const shown = connection();
    const calls = jest.fn();
    hub.faults.follow(calls);
    setConnection({ ...shown, token: null });
    await phone.flush();
    setConnection(shown);
    expect(calls).not.toHaveBeenCalled();
    await phone.flush();
    expect(heard()).toHaveLength(1);
  });
});
