import { QueryObserver } from '@tanstack/react-query';
import type { Fault } from 'local-hub/faults';
import { testPhone } from 'local-hub/testing/phone';

import { DAY_MS } from '@/lib/durations';

import { meQuery } from './people/queries';
import { projectQuery, projectsQuery } from './projects/queries';
import { startAfresh } from './query-client';
import { queryKeys } from './query-keys';
import { threadKeys } from './threads/queries';

const { hub, client } = testPhone();

afterEach(() => {
  client.clear();
  jest.useRealTimers();
});

test.each<[Fault, number]>([
  [{ status: 404 }, 1],
  [{ status: 500 }, 3],
  [{ lose: 'request' }, 3],
])('a query that meets %j is asked %d times', async (fault, times) => {
  const rule = jest.fn(() => fault);
  hub.faults.follow(rule);
  const { isError } = await new QueryObserver(client, { ...meQuery, retryDelay: 0 }).refetch();
  expect([isError, rule.mock.calls.length]).toEqual([true, times]);
});

test('what a person wrote outlives what no screen shows', () => {
  jest.useFakeTimers();
  const keys = [threadKeys.queue('t'), queryKeys.unsentIn('c'), queryKeys.projects];
  for (const key of keys) client.setQueryData<unknown>(key, []);
  jest.advanceTimersByTime(2 * DAY_MS);
  expect(keys.map((key) => client.getQueryData(key))).toEqual([[], [], undefined]);
});

test('another company is not asked for what only the last one had', async () => {
  const projects = new QueryObserver(client, projectsQuery);
  const leaveProject = new QueryObserver(client, projectQuery('harbour')).subscribe(() => {});
  const leave = projects.subscribe(({ data }) => data ?? leaveProject());
  await Promise.all([projects.refetch(), client.refetchQueries()]);
  const asked: string[] = [];
  hub.faults.follow((call) => void asked.push(call));
  startAfresh(client);
  await new Promise((resolve) => setTimeout(resolve, 20));
  expect(asked).toEqual(['GET /projects']);
  leave();
});
