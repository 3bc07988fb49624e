/*
 * Runs `useMarkRead` against the test hub, with a bare object in place of the list. The shared
 * `reached` says which message is in sight, and `hub.faults` counts the requests or makes them
 * fail.
 */
import { act, renderHook, waitFor } from '@testing-library/react-native';
import { testPhone } from 'local-hub/testing/phone';

import { useMarkRead } from './use-mark-read';

// The screen always counts as visible, which leaves `enabled` and `reached` to decide.
jest.mock('@/ui/hooks/use-on-screen', () => ({ useOnScreen: () => true }));

const { hub, client, wrapper } = testPhone();
let reached: string;
/**
 * `reached` is read at each call, so a test can bring a message into sight without a rerender.
 */
const list = { current: { hasReached: (key: string) => key === reached } };

test('a message is marked once it is in sight, and after a failure again with the next change', async () => {
  let calls = 0;
  reached = 'c-jonas-5';
  hub.faults.follow(() => ((calls += 1) === 1 ? { status: 409 } : undefined));
  const { rerender } = renderHook(([id, enabled]: [string, boolean]) => useMarkRead(list, 'c-jonas', id, enabled), {
    wrapper,
    initialProps: ['c-jonas-5', false],
  });
  // Applies the steps in order and lets running mutations end before it gives the count.
  const callsAfter = async (...steps: [string, boolean][]) => {
    steps.forEach((step) => rerender(step));
    await waitFor(() => expect(client.isMutating()).toBe(0));
    return calls;
  };

  expect(await callsAfter()).toBe(0);
  expect(await callsAfter(['c-jonas-5', true])).toBe(1);
  // The first mark failed, so switching on again sends a second. That one holds, and the same
  // steps on the next line send nothing.
  expect(await callsAfter(['c-jonas-5', false], ['c-jonas-5', true])).toBe(2);
  expect(await callsAfter(['c-jonas-5', false], ['c-jonas-5', true])).toBe(2);
  // The new message is not in sight yet. Once `reached` changes, the hook's own repeated look
  // finds it.
  expect(await callsAfter(['c-jonas-6', true])).toBe(2);
  reached = 'c-jonas-6';
  await waitFor(() => expect(calls).toBe(3));
});

test('a mark that failed is made again while the person looks on', async () => {
  jest.useFakeTimers();
  reached = 'c-jonas-5';
  // Tries fall at 0, 10 and 20 seconds. Two fail and the third holds, so the rest of the minute
  // sends nothing and one entry is left over.
  const statuses = [409, 409, 0, 0];
  hub.faults.follow(() => ({ status: statuses.shift() }));
  const { unmount } = renderHook(() => useMarkRead(list, 'c-jonas', 'c-jonas-5'), { wrapper });
  await act(() => jest.advanceTimersByTimeAsync(60_000));
  expect(statuses).toEqual([0]);
  unmount();
  jest.useRealTimers();
});

test('messages that follow each other quickly are marked all the while', async () => {
  jest.useFakeTimers();
  let calls = 0;
  hub.faults.follow(() => void (calls += 1));
  const { rerender, unmount } = renderHook((id: string) => useMarkRead(list, 'c-jonas', id), {
    wrapper,
    initialProps: 'c-jonas-4',
  });
  for (const id of ['c-jonas-5', 'c-jonas-6']) {
    rerender(id);
    // The list draws it a moment later.
    reached = id;
    // This is longer than the 100 ms between two looks, so each message is found before the next
    // one replaces it.
    await act(() => jest.advanceTimersByTimeAsync(200));
  }
  expect(calls).toBe(2);
  unmount();
  jest.useRealTimers();
});
