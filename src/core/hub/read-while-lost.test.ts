import { QueryObserver } from '@tanstack/react-query';
import { testPhone } from 'local-hub/testing/phone';

import { setHubLost } from './lost-hub';
import { threadQuery } from './threads/queries';

const { client, hub } = testPhone();

beforeEach(() => jest.useFakeTimers());
afterEach(() => {
  setHubLost(false);
  client.clear();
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
