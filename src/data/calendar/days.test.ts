/*
 * Checks the calendar's day arithmetic in four time zones, and its whole-day texts at UTC. The
 * zone has to be set before a `Date` is read, because `dayOf` and `dateOf` work in the phone's own
 * zone, so each block sets it first. The last table needs none, as `isDay` only looks at the text.
 */
import { setTimeZone } from 'local-hub/testing/clock';

import {
  addDays,
  addMonths,
  atMinutes,
  clock,
  dateOf,
  dayNumber,
  dayOf,
  isDay,
  minutesOfDay,
  timeRange,
  utcDay,
  utcMidnight,
  weekdayShort,
  weekStart,
} from './days';

describe.each(['Europe/London', 'America/New_York', 'UTC', 'Pacific/Auckland'])('in %s', (zone) => {
  beforeAll(() => setTimeZone(zone));

  // The walk crosses the clock changes of 2026: in London 29 March has 23 hours, yet the step must
  // land on the next midnight.
  test('a year of days follows one another, each with its own midnight', () => {
    let day = '2026-01-01';
    for (let count = 1; count <= 365; count += 1) {
      const next = addDays(day, 1);
      expect(addDays(next, -1)).toBe(day);
      expect(dayOf(dateOf(next))).toBe(next);
      expect(minutesOfDay(dateOf(next))).toBe(0);
      expect(dayOf(new Date(dateOf(next).getTime() - 1))).toBe(day);
      expect(weekdayShort(next)).toBe(dateOf(next).toDateString().slice(0, 3));
      day = next;
    }
    expect(day).toBe('2027-01-01');
  });

  // From 31 January 2024 one month on, the last day of February is 29, and the smaller of 31 and
  // 29 is taken.
  test.each([
    ['2024-01-31', 1, '2024-02-29'],
    ['2023-01-31', 1, '2023-02-28'],
    ['2024-03-31', -1, '2024-02-29'],
    ['2026-12-15', 1, '2027-01-15'],
    ['2026-03-30', 7, '2026-10-30'],
  ])('%s and %i months are %s', (day, count, other) => expect(addMonths(day, count)).toBe(other));

  // 20 December 2026 is a Sunday, `getDay()` 0, so (0 + 6) % 7 = 6 days are taken off.
  test.each([
    ['2026-12-20', '2026-12-14'],
    ['2026-12-14', '2026-12-14'],
    ['2026-04-01', '2026-03-30'],
  ])('the week of %s begins on %s', (day, monday) => expect(weekStart(day)).toBe(monday));

  test('times of day', () => {
    const ten = atMinutes('2026-12-20', 600);
    expect(clock(ten)).toBe('10:00');
    expect(timeRange(atMinutes('2026-12-20', 5), ten)).toBe('00:05 – 10:00');
    expect(timeRange(ten, ten)).toBe('10:00');
  });
});

test('whole days at UTC are read as they are written', () => {
  // In New York this midnight at UTC is still 19:00 on the 19th, so reading it through a local
  // `Date` would give the wrong day.
  setTimeZone('America/New_York');
  expect(utcDay('2026-12-20T00:00:00Z')).toBe('2026-12-20');
  expect(utcMidnight('2026-12-20')).toBe('2026-12-20T00:00:00Z');
  expect(dayNumber('2026-12-05')).toBe(5);
});

test.each([
  ['2026-02-03', true],
  ['2026-02-30', true],
  ['2026-2-03', false],
  ['2026-02-03T00:00', false],
  [20260203, false],
])('%s is a day: %s', (value, is) => expect(isDay(value)).toBe(is));
