/*
 * Checks where a usage range begins and ends, above all around clock changes. The zone is set
 * before `rangeOf` is called, because that function reads the local hour and day of the date.
 */
import { setTimeZone } from 'local-hub/testing/clock';

import { rangeOf } from './ranges';

const HOUR = 3_600_000;

test.each([
  ['24h', '2026-03-05T10:20:30Z', '2026-03-04T11:00:00.000Z', '2026-03-05T11:00:00.000Z', 'hour'],
  ['7d', '2026-03-05T10:20:30Z', '2026-02-27T00:00:00.000Z', '2026-03-06T00:00:00.000Z', 'day'],
  // The clocks were set forward in between: 720 hours are not 30 midnights.
  ['30d', '2026-04-05T23:30:00Z', '2026-03-07T23:00:00.000Z', '2026-04-06T23:00:00.000Z', 'day'],
] as const)('%s in London at %s', (range, now, from, to, bucket) => {
  setTimeZone('Europe/London');
  expect(rangeOf(range, new Date(now))).toEqual({ from, to, bucket });
});

// The first three days are those on which the clocks change. In London half past midnight is
// followed by 24.5 more hours, in New York in March by only 22.5.
test.each([
  ['Europe/London', '2026-10-24T23:30:00Z', '2026-10-26T00:00:00.000Z'],
  ['America/New_York', '2026-03-08T05:30:00Z', '2026-03-09T04:00:00.000Z'],
  ['America/New_York', '2026-11-01T04:30:00Z', '2026-11-02T05:00:00.000Z'],
  ['UTC', '2026-10-24T23:30:00Z', '2026-10-25T00:00:00.000Z'],
])('a day of any length ends at midnight in %s', (zone, now, to) => {
  setTimeZone(zone);
  expect(rangeOf('7d', new Date(now)).to).toBe(to);
});

test.each(['Europe/London', 'America/New_York', 'Asia/Kolkata', 'UTC'])(
  'the running hour ends within an hour in %s, also when the clocks are set back',
  (zone) => {
    setTimeZone(zone);
    // Ten days from here take in the changes in London on 25 October and in New York on 1
    // November. Kolkata adds an offset of half an hour.
    const autumn = Date.parse('2026-10-24T00:10:00Z');
    for (let now = autumn; now < autumn + 10 * 24 * HOUR; now += HOUR / 2) {
      const left = Date.parse(rangeOf('24h', new Date(now)).to) - now;
      // An end at or before `now` would cut the running hour out of the report.
      expect(left).toBeGreaterThan(0);
      expect(left).toBeLessThanOrEqual(HOUR);
    }
  },
);
