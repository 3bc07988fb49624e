import { QueryClient, QueryObserver } from '@tanstack/react-query';
import { pass } from 'local-hub/testing/clock';

import { steadyRefresh } from './steady-refresh';

/** A list on show whose answers take a while, and say how often it had changed when they were asked for. */
function shownList(answerMs: number) {
  const client = new QueryClient();
  const changes = { count: 0, asked: 0 };
  const observer = new QueryObserver(client, {
    queryKey: ['threads', 'list'],
    queryFn: async () => {
      const { count } = changes;
      changes.asked += 1;
      await new Promise((resolve) => setTimeout(resolve, answerMs));
      return count;
    },
  });
  observer.subscribe(() => {});
  const refresh = steadyRefresh(client);
  const change = () => {
    changes.count += 1;
    refresh(['threads']);
  };
  return { changes, change, shown: () => observer.getCurrentResult().data };
}

beforeEach(() => jest.useFakeTimers({ doNotFake: ['setImmediate', 'queueMicrotask', 'nextTick'] }));
afterEach(() => jest.useRealTimers());

test.each([10, 900])('a list whose answers take %d ms keeps up with 20 changes a second', async (answerMs) => {
  const { changes, change, shown } = shownList(answerMs);
  await pass(answerMs);
  change();
  await pass(answerMs);
  expect(shown()).toBe(1);

  const before = changes.asked;
  for (let at = 0; at < 100; at += 1) {
    change();
    await pass(50);
    expect(changes.count - Number(shown())).toBeLessThanOrEqual(45);
  }
  expect(changes.asked - before).toBeLessThanOrEqual(5000 / Math.max(answerMs, 200) + 2);
  await pass(2 * answerMs + 400);
  expect(shown()).toBe(changes.count);
});

test('a list that is long on its way is renewed with each answer, however much changes meanwhile', async () => {
  const { changes, change, shown } = shownList(15_000);
  await pass(15_000);
  for (let second = 0; second < 60; second += 1) {
    change();
    await pass(1000);
  }
  expect(changes.count - Number(shown())).toBeLessThanOrEqual(31);
});

test('a change that comes before the first answer is not lost', async () => {
  const { changes, change, shown } = shownList(300);
  await pass(100);
  change();
  await pass(1000);
  expect(shown()).toBe(1);
  expect(changes.asked).toBe(2);
});

test('a list that cannot be read comes to rest, so that its screen can say so', async () => {
  const client = new QueryClient();
  const queryFn = jest.fn(() => Promise.reject(new Error('No.')));
  const observer = new QueryObserver(client, { queryKey: ['threads'], queryFn, retry: false });
  observer.subscribe(() => {});
  steadyRefresh(client)(['threads']);
  await pass(5000);
  expect(queryFn).toHaveBeenCalledTimes(2);
  expect(observer.getCurrentResult().status).toBe('error');
});

test('what is read only once is not read again for a change before its answer', async () => {
  const client = new QueryClient();
  const queryFn = jest.fn(() => new Promise((resolve) => setTimeout(resolve, 300, 'words')));
  new QueryObserver(client, { queryKey: ['draft'], queryFn, staleTime: 'static' }).subscribe(() => {});
  await pass(100);
  steadyRefresh(client)(['draft']);
  await pass(2000);
  expect(queryFn).toHaveBeenCalledTimes(1);
});
