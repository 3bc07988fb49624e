/*
 * Checks that event times are shown in the wanted zone and that a missing time gives empty text.
 */
import { formatClockTime } from './clock-time';
import { formatFullTime } from './web-page/full-time';

test('the time of an event, if it has one', () => {
  // Berlin is one hour ahead of UTC in January, so this falls just after midnight, which must read
  // "00", not "24".
  expect(formatClockTime('2026-01-05T23:05:00Z', 'Europe/Berlin', 'en-US')).toBe('00:05');
  expect([formatClockTime(''), formatFullTime('')]).toEqual(['', '']);
  expect(formatFullTime('2026-01-05T12:00:00Z')).toContain('2026');
});
