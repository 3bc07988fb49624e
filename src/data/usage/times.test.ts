import { setTimeZone } from 'local-hub/testing/clock';

import type * as Times from './times';
import { bucketLabel, formatSoon } from './times';

// Local times, whichever zone the tests run in.
const iso = (...parts: [number, number, number, number, number]) => new Date(...parts).toISOString();
const now = new Date(2025, 2, 5, 14, 5).getTime();

test.each([
  [iso(2025, 2, 5, 23, 30), '23:30'],
  [iso(2025, 2, 6, 0, 30), 'Thu 00:30'],
  [iso(2025, 2, 1, 14, 0), 'Sat 14:00'],
  [iso(2025, 2, 11, 15, 0), '11 Mar 15:00'],
])('%s is soon: %s', (time, words) => expect(formatSoon(time, now).replace(',', '')).toBe(words));

test('the times under bars', () => {
  const start = iso(2025, 2, 5, 9, 0);
  expect(bucketLabel(start, 'hour')).toBe('09:00');
  expect(bucketLabel(start, 'day')).toBe('5 Mar');
  expect(bucketLabel(start, 'week')).toBe('w/c 5 Mar');
  expect(bucketLabel(start, 'month')).toBe('Mar 2025');
  expect(bucketLabel('soon', 'day')).toBe('soon');
});

// More than 24 hours lie within one day, and fewer reach into the next.
test.each([
  ['Europe/London', '2026-10-24T23:10:00Z', '2026-10-25T23:50:00Z', '23:50'],
  ['Europe/London', '2026-03-29T00:10:00Z', '2026-03-29T23:05:00Z', 'Mon 00:05'],
  ['America/New_York', '2026-11-01T04:10:00Z', '2026-11-02T04:50:00Z', '23:50'],
  ['America/New_York', '2026-03-08T05:10:00Z', '2026-03-09T04:05:00Z', 'Mon 00:05'],
  ['UTC', '2026-10-24T23:10:00Z', '2026-10-25T23:50:00Z', 'Sun 23:50'],
])('today is the day of the phone in %s at %s', (zone, from, time, words) => {
  setTimeZone(zone);
  // Formats belong to the time zone in which they were first used.
  jest.isolateModules(() => {
    const times = jest.requireActual<typeof Times>('./times');
    expect(times.formatSoon(time, Date.parse(from)).replace(',', '')).toBe(words);
  });
});
