/*
 * Drives the toast store through its exported functions, with no component drawn and with fake
 * timers in place of real waiting. The real store is loaded, and only the news of the app coming
 * to the front or leaving it is replaced, so a test can send that news itself. The list of toasts
 * and the layers live in the module and outlast a test, which is why the timers are run out after
 * each one.
 */
import { leavePlace } from '@/core/hub/shown-place';
import { subscribeAppInFront } from '@/platform/app-in-front';

import {
  closeToastLayer,
  hideToast,
  openToastLayer,
  showToast,
  subscribeToasts,
  toasts,
  topToastLayer,
} from './toasts';

jest.mock('@/platform/app-in-front', () => ({ subscribeAppInFront: jest.fn() }));

/**
 * The store subscribes once, while it is imported, so its callback is already the first argument
 * of the first call.
 */
const [[comeOrGo]] = jest.mocked(subscribeAppInFront).mock.calls as [[(inFront: boolean) => void]];
const changed = jest.fn();
const texts = () => toasts().map((toast) => toast.text);

beforeEach(() => {
  jest.useFakeTimers();
  // Zustand keeps its listeners in a set, so subscribing the same function before each test still
  // gives one call for each change.
  subscribeToasts(changed);
});

afterEach(() => {
  // Toasts that are left over go first, as hiding them calls `changed` too. Its calls are
  // forgotten only after that.
  jest.runAllTimers();
  changed.mockClear();
});

test('three toasts at most, each for its own time', () => {
  showToast('one', 'danger');
  showToast('undo', 'info', { label: 'Undo', onPress: () => {} });
  showToast('three', 'danger');
  showToast('four');
  expect(texts()).toEqual(['undo', 'three', 'four']);

  jest.advanceTimersByTime(2600);
  expect(texts()).toEqual(['undo']);
  // Four came and two left; the one that had been pushed out told nobody when its time was up.
  expect(changed).toHaveBeenCalledTimes(6);

  jest.advanceTimersByTime(2399);
  expect(texts()).toEqual(['undo']);
  jest.advanceTimersByTime(1);
  expect(texts()).toEqual([]);
});

test('what only tells makes room, and a failure that comes again stands there once', () => {
  for (const text of ['Copied', 'Saved']) showToast(text);
  expect(texts()).toEqual(['Saved']);
  for (const text of ['Lost', 'Lost', 'Refused', 'Lost']) showToast(text, 'danger');
  expect(texts()).toEqual(['Refused', 'Lost']);
});

test('the time in another app does not count', () => {
  showToast('before', 'danger');
  jest.advanceTimersByTime(2000);
  // This voids the 2000 ms already spent: the timers of the earlier visit no longer hide anything,
  // and both toasts get a full 2600 ms on return.
  comeOrGo(false);
  showToast('meanwhile', 'danger');
  jest.advanceTimersByTime(60_000);
  comeOrGo(true);
  jest.advanceTimersByTime(2599);
  expect(texts()).toEqual(['before', 'meanwhile']);
  jest.advanceTimersByTime(1);
  expect(texts()).toEqual([]);
});

test('a hidden toast is gone for good', () => {
  showToast('one');
  const [one] = toasts();
  hideToast(one!.id);
  expect(texts()).toEqual([]);
  changed.mockClear();
  hideToast(one!.id);
  jest.runAllTimers();
  expect(changed).not.toHaveBeenCalled();
});

test('an offer goes with the account to which it was made', () => {
  showToast('Archived', 'info', { label: 'Undo', onPress: () => {} });
  showToast('Switched company');
  leavePlace();
  expect(texts()).toEqual(['Switched company']);
});

test('the layer opened last is on top, whichever closes first', () => {
  const menu = openToastLayer();
  const picker = openToastLayer();
  expect(topToastLayer()).toBe(picker);
  closeToastLayer(menu);
  expect(topToastLayer()).toBe(picker);
  closeToastLayer(picker);
  expect(topToastLayer()).toBe(0);
});
