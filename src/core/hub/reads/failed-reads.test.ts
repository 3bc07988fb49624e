import { focusManager, QueryObserver } from '@tanstack/react-query';
import { testPhone } from 'local-hub/testing/phone';

import { membersQuery } from '@/core/hub/people/queries';

import { setHubLost } from './lost-hub';

const { client, hub } = testPhone();

beforeEach(() => jest.useFakeTimers());
afterEach(() => {
  client.clear();
  hub.faults.clear();
  focusManager.setFocused(undefined);
  jest.useRealTimers();
});

test('a failed read that no notice tells of comes by itself, and not before somebody looks', async () => {
  hub.faults.on('GET', { status: 503 });
  const names = new QueryObserver(client, { ...membersQuery, retry: false });
  const stop = names.subscribe(() => {});
  await jest.advanceTimersByTimeAsync(100);
  expect(names.getCurrentResult().isError).toBe(true);

  focusManager.setFocused(false);
  hub.faults.clear();
  await jest.advanceTimersByTimeAsync(60_000);
  expect(names.getCurrentResult().isError).toBe(true);

  focusManager.setFocused(true);
  await jest.advanceTimersByTimeAsync(10_000);
  expect(names.getCurrentResult().isSuccess).toBe(true);
  stop();
});

test('what was read before is read again although the live socket never dropped, and rests while the hub is lost', async () => {
  const names = new QueryObserver(client, { ...membersQuery, retry: false });
  const stop = names.subscribe(() => {});
  await jest.advanceTimersByTimeAsync(100);
  const asked = jest.fn();
  hub.faults.follow((call) => {
    if (call === 'GET /members') asked();
    return { lose: 'request' };
  });
  void names.refetch();
  await jest.advanceTimersByTimeAsync(10_000);
  expect(asked).toHaveBeenCalledTimes(2);

  setHubLost(true);
  await jest.advanceTimersByTimeAsync(60_000);
  expect(asked).toHaveBeenCalledTimes(2);
  setHubLost(false);
  stop();
});

test('a read that waits for a device to come back is not tried again by itself', async () => {
  const asked = jest.fn(() => ({ status: 503 }));
  hub.faults.follow(asked);
  const stop = new QueryObserver(client, { ...membersQuery, retry: false, meta: { retriedByHand: true } }).subscribe(
    () => {},
  );
  await jest.advanceTimersByTimeAsync(60_000);
  expect(asked).toHaveBeenCalledTimes(1);
  stop();
});
