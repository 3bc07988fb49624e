import { setTimeZone } from 'local-hub/testing/clock';

import type { View } from './views';
import { daysOf, shownDays, step, stepShown, titleOf, titleShown } from './views';
import { monthGrid, rangeOf } from './web-page/views';

test.each<[View, string, first: string, last: string, count: number]>([
  ['day', '2026-12-20', '2026-12-20', '2026-12-20', 1],
  ['week', '2026-12-20', '2026-12-14', '2026-12-20', 7],
  ['month', '2026-12-20', '2026-11-30', '2027-01-10', 42],
  ['month', '2026-06-30', '2026-06-01', '2026-07-12', 42],
  ['agenda', '2026-12-20', '2026-12-20', '2027-01-18', 30],
  ['team', '2026-12-20', '2026-12-14', '2026-12-27', 14],
])('the view "%s" of %s', (view, day, first, last, count) => {
  const days = daysOf(view, day);
  expect([days[0], days.at(-1), days.length]).toEqual([first, last, count]);
  if (view === 'month') expect(monthGrid(day)).toEqual(days);
});

test.each<[string, View, string, from: string, to: string]>([
  ['Europe/London', 'day', '2026-03-29', '2026-03-29T00:00:00.000Z', '2026-03-29T23:00:00.000Z'],
  ['America/New_York', 'day', '2026-11-01', '2026-11-01T04:00:00.000Z', '2026-11-02T05:00:00.000Z'],
  ['UTC', 'week', '2026-12-20', '2026-12-14T00:00:00.000Z', '2026-12-21T00:00:00.000Z'],
  ['Europe/London', 'agenda', '2026-10-20', '2026-10-19T23:00:00.000Z', '2026-11-19T00:00:00.000Z'],
])('in %s the view "%s" of %s asks for what is from midnight to midnight', (zone, view, day, from, to) => {
  setTimeZone(zone);
  const range = rangeOf(view, day);
  expect([range.from.toISOString(), range.to.toISOString()]).toEqual([from, to]);
});

test.each<[View, number, string]>([
  ['day', -1, '2026-12-30'],
  ['week', 1, '2027-01-07'],
  ['month', 2, '2027-02-28'],
  ['agenda', 1, '2027-01-07'],
  ['team', -1, '2026-12-17'],
])('the view "%s" steps from New Year’s Eve by %i to %s', (view, count, day) =>
  expect(step(view, '2026-12-31', count)).toBe(day),
);

test.each<[View, string, string]>([
  ['day', '2026-12-20', 'Sunday 20 December'],
  ['month', '2026-12-20', 'December 2026'],
  ['week', '2026-12-16', 'December 2026'],
  ['week', '2026-12-28', '28 Dec – 3 Jan 2027'],
  ['agenda', '2026-12-20', '20 Dec – 18 Jan 2027'],
])('the title of "%s" at %s is "%s"', (view, day, title) => expect(titleOf(view, day)).toBe(title));

test('a phone’s week is three days from the chosen one', () => {
  const day = '2026-12-30';
  expect(shownDays('week', day, true)).toEqual([day, '2026-12-31', '2027-01-01']);
  expect(titleShown('week', day, true)).toBe('30 Dec – 1 Jan');
  expect(stepShown('week', day, -1, true)).toBe('2026-12-27');
  expect(shownDays('week', day, false)).toEqual(daysOf('week', day));
  expect(stepShown('agenda', day, 1, true)).toBe('2027-01-06');
  expect(titleShown('day', day, true)).toBe('Wednesday 30 December');
});
