/*
 * Checks the marks kept for each session: the wish to keep its history, when it was sent to, and
 * when it was asked to stop, with the limits of time tested on both sides.
 */
import { markStopAsked, stopAskedAt } from './session-marks';
import {
  clearStopAsked,
  keepsHistory,
  markSent,
  offerForceStop,
  sentAt,
  setKeepHistory,
  subscribeKeepHistory,
  takeKeepHistory,
} from './web-page/session-marks';

test('the wish to keep the history counts for one message', () => {
  const told = jest.fn();
  const stop = subscribeKeepHistory(told);
  setKeepHistory('s', true);
  setKeepHistory('s', true);
  expect(told).toHaveBeenCalledTimes(1);
  expect([keepsHistory('s'), takeKeepHistory('s'), takeKeepHistory('s')]).toEqual([true, true, false]);
  expect(sentAt('s')).toBe(0);
  markSent('s');
  expect(sentAt('s')).toBeGreaterThan(0);
  expect(told).toHaveBeenCalledTimes(3);
  stop();
});

test('a stop asked again within five minutes keeps its time', () => {
  markStopAsked('s', 0);
  markStopAsked('s', 300_000);
  // Exactly five minutes is still the same stop; one millisecond more starts a new one. Time 0
  // counts as a mark.
  expect(stopAskedAt('s')).toBe(0);
  markStopAsked('s', 300_001);
  expect(stopAskedAt('s')).toBe(300_001);
  clearStopAsked('s');
  expect(stopAskedAt('s')).toBeUndefined();
});

// The last two cases lie 9,999 and 10,000 ms after the stop was asked.
test.each([
  ['nothing was asked', undefined, 0, 20_000, false],
  ['the session has moved since', 5_000, 6_000, 20_000, false],
  ['it is early', 5_000, 4_000, 14_999, false],
  ['it takes long', 5_000, 4_000, 15_000, true],
])('a forced stop when %s', (_name, asked, updated, now, offered) =>
  expect(offerForceStop(asked, new Date(updated).toISOString(), now)).toBe(offered),
);
