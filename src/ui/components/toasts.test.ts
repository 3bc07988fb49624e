import { leavePlace } from '@/core/hub/shown-place';

import {
  closeToastLayer,
  hideToast,
  openToastLayer,
  showToast,
  subscribeToasts,
  toasts,
  topToastLayer,
} from './toasts';

const changed = jest.fn();
const texts = () => toasts().map((toast) => toast.text);

beforeEach(() => {
  jest.useFakeTimers();
  subscribeToasts(changed);
});

afterEach(() => {
  jest.runAllTimers();
  changed.mockClear();
});

test('three toasts at most, each for its own time', () => {
  showToast('one');
  showToast('undo', 'info', { label: 'Undo', onPress: () => {} });
  showToast('three');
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
