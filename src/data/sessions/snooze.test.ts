/*
 * Checks how snooze lengths are worded and when each choice ends, with the stress on days when the
 * clocks change. Named moments keep their hour on the local clock, while lengths count real
 * minutes.
 */
import { setTimeZone } from 'local-hub/testing/clock';

import type { SnoozeChoice } from './snooze';
import { snoozeLabel, snoozeUntil } from './snooze';

// 90 is no whole number of hours and stays in minutes, while 10080 is 7 times 1440 and becomes a
// week.
test.each([
  [1, '1 minute'],
  [60, '1 hour'],
  [90, '90 minutes'],
  [240, '4 hours'],
  [1440, '1 day'],
  [4320, '3 days'],
  [10080, '1 week'],
  [20160, '2 weeks'],
])('%d minutes read "%s"', (minutes, words) => expect(snoozeLabel(minutes)).toBe(words));

const london = 'Europe/London';
const newYork = 'America/New_York';

// In London 18:00 is 17:00 UTC once the clocks have gone forward, so "evening" ends 21 hours after
// 20:00 UTC. In New York 1440 minutes are exactly 24 hours, although the local clock then reads an
// hour less.
test.each<[zone: string, now: string, choice: SnoozeChoice | number, until: string]>([
  ['UTC', '2026-06-10T17:59:00Z', 'evening', '2026-06-10T18:00:00Z'],
  ['UTC', '2026-06-10T18:00:00Z', 'evening', '2026-06-11T18:00:00Z'],
  ['UTC', '2026-06-10T00:30:20.5Z', 'morning', '2026-06-11T09:00:00Z'],
  // Once from a Monday, and once from a Sunday.
  ['UTC', '2026-06-08T08:00:00Z', 'week', '2026-06-15T09:00:00Z'],
  ['UTC', '2026-06-14T22:00:00Z', 'week', '2026-06-15T09:00:00Z'],
  // Over the end of a year.
  ['UTC', '2026-12-31T19:00:00Z', 'evening', '2027-01-01T18:00:00Z'],
  ['UTC', '2026-12-31T19:00:00Z', 'week', '2027-01-04T09:00:00Z'],
  // The clocks go forward in the night.
  [london, '2026-03-28T20:00:00Z', 'evening', '2026-03-29T17:00:00Z'],
  [london, '2026-03-28T20:00:00Z', 'morning', '2026-03-29T08:00:00Z'],
  [london, '2026-03-28T20:00:00Z', 'week', '2026-03-30T08:00:00Z'],
  [london, '2026-03-29T00:30:00Z', 'hour', '2026-03-29T01:30:00Z'],
  // They go back in the night.
  [newYork, '2026-10-31T23:00:00Z', 'evening', '2026-11-01T23:00:00Z'],
  [newYork, '2026-10-31T23:00:00Z', 'morning', '2026-11-01T14:00:00Z'],
  [newYork, '2026-10-31T23:00:00Z', 'week', '2026-11-02T14:00:00Z'],
  [newYork, '2026-10-31T23:00:00Z', 1440, '2026-11-01T23:00:00Z'],
])('%s, %s: %s ends at %s', (zone, now, choice, until) => {
  // The zone must be set first, as `snoozeUntil` reads the day and builds the hour in local time.
  setTimeZone(zone);
  expect(snoozeUntil(choice, new Date(now))).toEqual(new Date(until));
});
