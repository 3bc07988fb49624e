import { setTimeZone } from 'local-hub/testing/clock';

import { dateOf, utcMidnight } from './days';
import { movedSeries } from './moved-series';

/** The moment of a local "2026-03-28 10:00". */
const moment = (text: string) => {
  const [day = '', time = '0:0'] = text.split(' ');
  const [hours = 0, minutes = 0] = time.split(':').map(Number);
  const date = dateOf(day);
  date.setHours(hours, minutes);
  return date.toISOString();
};

const QUARTERLY = 'FREQ=MONTHLY;INTERVAL=3';

describe.each(['Europe/London', 'America/New_York', 'UTC'])('in %s', (time_zone) => {
  beforeAll(() => setTimeZone(time_zone));
  const series = (start: string, all_day = false) => ({ start, end: start, all_day, time_zone });

  test.each<[first: string, old: string, edited: string, start: string, rrule?: string]>([
    // Onto the first day of summer time in London, then in New York.
    ['2026-01-03 10:00', '2026-03-28 10:00', '2026-03-29 10:00', '2026-01-04 10:00'],
    ['2026-01-03 10:00', '2026-03-07 10:00', '2026-03-08 10:30', '2026-01-04 10:30'],
    // In summer, of a series that began in winter, and the other way round.
    ['2026-02-28 10:00', '2026-07-11 10:00', '2026-07-12 09:00', '2026-03-01 09:00'],
    ['2026-07-11 23:30', '2026-12-05 23:30', '2026-12-06 00:30', '2026-07-12 00:30'],
    ['2026-03-28 10:00', '2026-07-11 10:00', '2026-07-12 10:00', '2026-03-29 10:00'],
    // A daily one that comes every two weeks from now on still has the edited event.
    ['2026-12-04 10:00', '2026-12-09 10:00', '2026-12-09 10:00', '2026-12-09 10:00', 'FREQ=WEEKLY;INTERVAL=2;BYDAY=WE'],
    ['2026-11-30 10:00', '2026-12-09 10:00', '2026-12-07 10:00', '2026-11-28 10:00', 'FREQ=WEEKLY;INTERVAL=2;BYDAY=MO'],
    // Every few months it stays on the same day of the month, or on the same weekday of its week.
    ['2026-01-15 10:00', '2026-04-15 10:00', '2026-05-15 11:00', '2026-02-15 11:00', `${QUARTERLY};COUNT=9`],
    ['2026-01-13 10:00', '2026-04-14 10:00', '2026-04-14 11:00', '2026-01-13 11:00', `${QUARTERLY};BYDAY=2TU`],
    ['2027-01-12 10:00', '2027-02-09 10:00', '2027-02-12 10:00', '2027-01-08 10:00', 'FREQ=MONTHLY;BYDAY=2FR'],
    ['2027-01-29 10:00', '2027-04-30 10:00', '2027-05-31 10:00', '2027-02-22 10:00', `${QUARTERLY};BYDAY=-1MO`],
  ])('a series since %s, edited from %s to %s, begins at %s', (first, old, edited, start, rrule = 'FREQ=DAILY') => {
    const end = new Date(Date.parse(moment(edited)) + 90 * 60_000).toISOString();
    const moved = movedSeries(series(moment(first)), moment(old), {
      start: moment(edited),
      end,
      all_day: false,
      time_zone,
      rrule,
    });
    expect(moved.start).toBe(moment(start));
    expect(Date.parse(moved.end) - Date.parse(moved.start)).toBe(90 * 60_000);
  });

  test('whole days stay whole days, and can be given an hour or lose it', () => {
    const days = (start: string, end: string) => ({
      start: utcMidnight(start),
      end: utcMidnight(end),
      all_day: true,
      time_zone,
    });
    const saturday = utcMidnight('2026-07-11');
    expect(movedSeries(series(utcMidnight('2026-01-03'), true), saturday, days('2026-07-12', '2026-07-14'))).toEqual({
      start: '2026-01-04T00:00:00.000Z',
      end: '2026-01-06T00:00:00.000Z',
    });
    const ten = { start: moment('2026-07-11 10:00'), end: moment('2026-07-11 11:00'), all_day: false, time_zone };
    const timed = movedSeries(series(utcMidnight('2026-01-03'), true), saturday, ten);
    expect(timed).toEqual({ start: moment('2026-01-03 10:00'), end: moment('2026-01-03 11:00') });
    expect(movedSeries(series(moment('2026-01-03 10:00')), ten.start, days('2026-07-11', '2026-07-12'))).toEqual({
      start: '2026-01-03T00:00:00.000Z',
      end: '2026-01-04T00:00:00.000Z',
    });
  });
});
