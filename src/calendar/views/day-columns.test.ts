import { setTimeZone } from 'local-hub/testing/clock';

import { buildItems } from '@/data/calendar/items';
import type { CalendarEvent } from '@/data/calendar/records';

import { agendaDays, itemLine } from './agenda-days';
import { dayColumns, slotTime } from './day-columns';
import { shifted } from './shifted';

/** Events from local times, or from days when they end in "Z". */
function itemsOf(...spans: [start: string, end: string][]) {
  const events = spans.map(([start], at) => ({
    id: `${at}`,
    title: `${at}`,
    all_day: start.endsWith('Z'),
    attendees: [],
  }));
  const occurrences = spans.map(([start, end], at) => ({ event_id: `${at}`, start, end, recurring: false }));
  const range = { calendars: [], deadlines: [], time_off: [], holidays: [] };
  return buildItems(
    { ...range, events: events as unknown as CalendarEvent[], occurrences },
    { me: 'me', name: String },
  );
}

const DAY = '2026-05-15';

test.each([
  ['09:00-10:00 09:30-11:00 10:00-10:30', '0:1/2 1:2/2 2:1/2'],
  ['09:00-10:00 10:00-11:00', '0:1/1 1:1/1'],
  ['09:00-09:30 09:00-11:00 12:00-13:00', '1:1/2 0:2/2 2:1/1'],
  ['09:00-09:05 09:15-10:00', '0:1/2 1:2/2'],
])('%s stand in the columns %s', (times, places) => {
  const spans = times.split(' ').map((span) => span.split('-').map((time) => `${DAY}T${time}`) as [string, string]);
  const { timed = [] } = dayColumns(itemsOf(...spans), [DAY])[0] ?? {};
  expect(timed.map(({ item, column, columns }) => `${item.title}:${column + 1}/${columns}`).join(' ')).toBe(places);
});

test('a press is the half hour under it, within the day', () => {
  expect([-5, 100, 125, 1152].map(slotTime)).toEqual(['00:00', '02:00', '02:30', '23:30']);
});

describe.each([
  ['Europe/London', '2026-03-28', '2026-03-29', '2026-03-30'],
  ['America/New_York', '2026-10-31', '2026-11-01', '2026-11-02'],
  ['America/Sao_Paulo', '2018-11-03', '2018-11-04', '2018-11-05'],
])('when the clocks change in %s', (zone, eve, day, after) => {
  beforeAll(() => setTimeZone(zone));

  test('a night runs to the bottom of one day and from the top of the next', () => {
    const columns = dayColumns(itemsOf([`${eve}T23:00`, `${day}T04:00`]), [eve, day, after]);
    expect(columns.map(({ timed }) => timed.map(({ top, height }) => [top / 48, height / 48]))).toEqual([
      [[23, 1]],
      [[0, 4]],
      [],
    ]);
  });

  test('an event over several days is told by what it takes of each', () => {
    const [item] = itemsOf([`${eve}T23:00`, `${after}T04:00`]);
    expect([eve, day, after].map((on) => itemLine(item!, on))).toEqual(['23:00 – 04:00', 'All day', 'until 04:00']);
  });

  test('whole days stand under each of their days, and move as days', () => {
    const items = itemsOf([`${eve}T00:00:00Z`, `${after}T00:00:00Z`]);
    const titles = agendaDays(items, [eve, day, after], eve).map(({ title }) => title.split(' ').slice(0, 3).join(' '));
    expect(titles).toEqual(['Today · Saturday', 'Tomorrow · Sunday']);
    expect(items.map((item) => itemLine(item))).toEqual(['All day']);
    expect(shifted(items[0]!, 1).start).toBe(`${day}T00:00:00Z`);
    expect(shifted(items[0]!, -1).end).toBe(`${day}T00:00:00Z`);
  });

  test('an event that is moved over the change keeps its time of day', () => {
    const [item] = itemsOf([`${eve}T10:00`, `${eve}T11:30`]);
    const { start = '', end = '' } = shifted(item!, 2);
    expect([new Date(start), new Date(end)]).toEqual([new Date(`${after}T10:00`), new Date(`${after}T11:30`)]);
  });
});
