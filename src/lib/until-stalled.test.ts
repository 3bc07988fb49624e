import { STALLED_AFTER_MS, untilStalled } from './until-stalled';

test('a transfer goes on for as long as it moves, and no longer', () => {
  jest.useFakeTimers();
  let watched = { signal: new AbortController().signal, moved() {} };
  void untilStalled((signal, moved) => new Promise(() => (watched = { signal, moved })));
  for (let step = 0; step < 3; step++) {
    jest.advanceTimersByTime(STALLED_AFTER_MS - 1);
    watched.moved();
  }
  expect(watched.signal.aborted).toBe(false);
  jest.advanceTimersByTime(STALLED_AFTER_MS);
  expect(watched.signal.aborted).toBe(true);
});
