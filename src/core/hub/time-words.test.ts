/*
 * Pins the wording of times against one fixed `now`, 5 March 2025 at 14:05. The table takes an age
 * through the long form, the short one and that of a reading, often right at a limit where the
 * wording changes. The other tests cover clock times, full dates and input that is no time.
 */
import { formatDateTime, formatDay, formatTime, shortAgo, timeAgo, updatedAgo } from './time-words';
import { shortMoment } from './web-page/time-words';

const MINUTE = 60_000;
const HOUR = 60 * MINUTE;
const DAY = 24 * HOUR;
// In the phone's own time zone, whichever the tests run in.
const now = new Date(2025, 2, 5, 14, 5).getTime();

// Units are cut, not rounded: 27 days give `3w`, as 27 / 7 is 3.86. From 28 days the short form
// turns to a date, while the long one counts days up to 30. The first row lies in the future and
// reads as now.
test.each([
  [-DAY, 'just now', 'now', '0 s ago'],
  [MINUTE - 1, 'just now', 'now', '59 s ago'],
  [MINUTE, '1 minute ago', '1m', '1 min ago'],
  [HOUR - 1, '59 minutes ago', '59m', '59 min ago'],
  [DAY - MINUTE, '23 hours ago', '23h', '23 h ago'],
  [DAY, 'yesterday', '1d', '24 h ago'],
  [7 * DAY - 1, '6 days ago', '6d', '167 h ago'],
  [7 * DAY, '7 days ago', '1w', '168 h ago'],
  [27 * DAY, '27 days ago', '3w', '648 h ago'],
  [28 * DAY, '28 days ago', '5 Feb', '672 h ago'],
  [30 * DAY, '30 days ago', '3 Feb', '720 h ago'],
  [31 * DAY, 'on 2 Feb 2025', '2 Feb', '744 h ago'],
])('%d ms ago is "%s", in short "%s", and of a reading "%s"', (age, long, short, read) => {
  expect(timeAgo(now - age, now)).toBe(long);
  expect(shortAgo(new Date(now - age).toISOString(), now)).toBe(short);
  expect(updatedAgo(new Date(now - age).toISOString(), now)).toBe(read);
});

test('a moment by the person’s clock, with its day unless that is today', () => {
  // Some versions of `Intl` put a narrow no-break space before am and pm; a plain one takes its
  // place for the match.
  const clock = (time: Parameters<typeof shortMoment>[1], at: number) =>
    shortMoment(at, time, now).replace('\u202f', ' ');
  expect(clock('relative', now - HOUR)).toBe('1h');
  expect(clock('clock_24', now)).toBe('14:05');
  expect(clock('clock_12', now)).toMatch(/^2:05 pm$/i);
  expect(clock('clock_24', now - DAY)).toBe('4 Mar 14:05');
  // A day of another year still comes without its year.
  expect(clock('clock_24', new Date(2024, 2, 5, 0, 5).getTime())).toBe('5 Mar 00:05');
});

test('dates and times', () => {
  expect(formatDateTime(now)).toBe('5 Mar 2025, 14:05');
  expect(formatTime(now)).toBe('14:05');
  expect(formatDay('2025-03-05')).toBe('5 Mar 2025');
});

test.each([formatDateTime, formatTime, formatDay, timeAgo, shortAgo, (t: string) => shortMoment(t, 'clock_24')])(
  'what is no time stays as it is (%#)',
  (write) => expect(write('soon')).toBe('soon'),
);
