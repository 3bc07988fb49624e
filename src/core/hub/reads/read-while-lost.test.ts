import { QueryObserver } from '@tanstack/react-query';
import { testPhone } from 'local-hub/testing/phone';

import { READ_DEADLINE_MS } from '@/core/hub/client/send';
import { membersQuery, meQuery } from '@/core/hub/people/queries';
import { queryKeys } from '@/core/hub/query-keys';
import { threadQuery, threadsQuery } from '@/core/hub/threads/queries';

import { isHubSilent, setHubLost } from './lost-hub';
import { readBy } from './read-order';

const { client, hub } = testPhone();

beforeEach(() => jest.useFakeTimers());
afterEach(() => {
  setHubLost(false);
  hub.faults.clear();
  client.clear();
  jest.restoreAllMocks();
  jest.useRealTimers();
});

test('without a live socket, the shown session is read again every few seconds, and not with one', async () => {
  const thread = new QueryObserver(client, threadQuery('t-tidewater-2'));
  const stop = thread.subscribe(() => {});
  await jest.advanceTimersByTimeAsync(100);
  const record = hub.companies[0]!.threads.find(({ id }) => id === 't-tidewater-2')!;

  record.title = 'Renamed elsewhere';
  await jest.advanceTimersByTimeAsync(20_000);
  expect(thread.getCurrentResult().data?.title).not.toBe('Renamed elsewhere');

  setHubLost(true);
  await jest.advanceTimersByTimeAsync(5000);
  expect(thread.getCurrentResult().data?.title).toBe('Renamed elsewhere');
  stop();
});

test('the lists follow as well, more slowly, for as long as reads are answered', async () => {
  const conversations = { ...membersQuery, queryKey: queryKeys.channels, staleTime: Infinity };
  const stops = [threadsQuery(), conversations, meQuery].map((query) =>
    new QueryObserver<any, any, any, any, any>(client, query).subscribe(() => {}),
  );
  await jest.advanceTimersByTimeAsync(60_000);
  const asked = new Set<string>();
  let fault: { lose: 'request' } | undefined;
  hub.faults.follow((call) => {
    asked.add(call);
    return fault;
  });
  const askedIn = async (ms: number) => {
    asked.clear();
    await jest.advanceTimersByTimeAsync(ms);
    return [...asked].sort();
  };
  setHubLost(true);
  expect(await askedIn(3900)).toEqual([]);
  expect(await askedIn(5000)).toEqual(['GET /meta']);
  expect(await askedIn(15_000)).toEqual(['GET /meta']);
  expect(await askedIn(15_000)).toEqual(['GET /members', 'GET /meta', 'GET /threads']);

  fault = { lose: 'request' };
  await askedIn(20_000);
  expect(await askedIn(60_000)).toEqual(['GET /meta']);
  fault = undefined;
  expect(await askedIn(40_000)).toEqual(['GET /members', 'GET /meta', 'GET /threads']);
  stops.forEach((stop) => stop());
});

test('a hub that is away is asked one small thing, and for what is on show once it answers that', async () => {
  const stopThread = new QueryObserver(client, threadQuery('t-tidewater-2')).subscribe(() => {});
  await jest.advanceTimersByTimeAsync(100);
  const asked = new Set<string>();
  let fault: { lose: 'request' } | undefined = { lose: 'request' };
  hub.faults.follow((call) => {
    asked.add(call);
    return fault;
  });
  setHubLost(true);
  await jest.advanceTimersByTimeAsync(10_000);
  const stopNames = new QueryObserver(client, membersQuery).subscribe(() => {});
  await jest.advanceTimersByTimeAsync(5000);
  asked.clear();
  await jest.advanceTimersByTimeAsync(60_000);
  expect([...asked]).toEqual(['GET /meta']);

  fault = undefined;
  await jest.advanceTimersByTimeAsync(5000);
  expect([...asked]).toEqual(['GET /meta', 'GET /threads/t-tidewater-2']);
  await jest.advanceTimersByTimeAsync(7000);
  expect(asked).toContain('GET /members');
  stopThread();
  stopNames();
});

test('a single lost call does not make a silent hub', async () => {
  let calls = 0;
  hub.faults.follow(() => (calls++ === 0 ? { lose: 'request' } : undefined));
  setHubLost(true);
  for (let second = 0; second < 12; second++) {
    await jest.advanceTimersByTimeAsync(1000);
    expect(isHubSilent()).toBe(false);
  }
  expect(calls).toBeGreaterThan(1);
  hub.faults.on('', { lose: 'request' });
  await jest.advanceTimersByTimeAsync(6000);
  expect(isHubSilent()).toBe(true);
});

/** The engine's own clock is not the test's. */
const timeOutByTestClock = () =>
  jest.spyOn(AbortSignal, 'timeout').mockImplementation((ms) => {
    const controller = new AbortController();
    setTimeout(() => controller.abort(), ms);
    return controller.signal;
  });

test('what is on show follows a slow hub as well', async () => {
  timeOutByTestClock();
  const thread = new QueryObserver(client, threadQuery('t-tidewater-2'));
  const stop = thread.subscribe(() => {});
  await jest.advanceTimersByTimeAsync(100);
  hub.faults.on('', { delay: 6000 });
  setHubLost(true);
  hub.companies[0]!.threads.find(({ id }) => id === 't-tidewater-2')!.title = 'Renamed slowly';
  await jest.advanceTimersByTimeAsync(30_000);
  expect(thread.getCurrentResult().data?.title).toBe('Renamed slowly');
  stop();
});

test('a silent hub is noticed although other reads hang', async () => {
  readBy(() => true);
  for (let at = 0; at < 20; at++) void client.prefetchQuery({ queryKey: [at], queryFn: () => new Promise(() => {}) });
  hub.faults.on('', { lose: 'request' });
  setHubLost(true);
  await jest.advanceTimersByTimeAsync(6000);
  expect(isHubSilent()).toBe(true);
});

test('where nothing is heard, one read is waited for as long as Android needs to leave a dead connection', async () => {
  timeOutByTestClock();
  const waits: number[] = [];
  jest.spyOn(globalThis, 'fetch').mockImplementation((_request, init) => {
    const begun = Date.now();
    return new Promise((_answer, fail) => {
      init!.signal!.addEventListener('abort', () => {
        waits.push(Date.now() - begun);
        fail(new Error('Aborted'));
      });
    });
  });
  setHubLost(true);
  await jest.advanceTimersByTimeAsync(45_000);
  expect(waits.filter((wait) => wait > 4000)).toEqual([READ_DEADLINE_MS]);
});
