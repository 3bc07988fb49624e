/*
 * Compares six ways to write the same length of time, one row for each length and one column for
 * each writer.
 */
import { formatClock, formatDuration, formatTurnTime, formatWorkTime, shortDuration, uptime } from './duration-words';

const HOUR = 3600;
const DAY = 24 * HOUR;

// A turn, its stopwatch, an agent, a report, a device that is on, a limit that ends.
test.each([
  [0, '0s', '0:00', '0s', '0m', 'under a minute', '<1m'],
  [59, '59s', '0:59', '59s', '1m', 'under a minute', '<1m'],
  [65, '1m 5s', '1:05', '1m', '1m', '1 min', '1m'],
  [90, '1m 30s', '1:30', '1m', '2m', '1 min', '2m'],
  [HOUR - 10, '59m 50s', '59:50', '59m', '1h', '59 min', '1h'],
  [HOUR, '1h 0m', '1:00:00', '1h', '1h', '1 h', '1h'],
  [1.5 * HOUR + 1, '1h 30m', '1:30:01', '1.5h', '1h 30m', '1 h 30 min', '1h 30m'],
  [DAY - 20, '23h 59m', '23:59:40', '24h', '24h', '23 h 59 min', '1d'],
  [DAY + HOUR + 60, '25h 1m', '25:01:00', '25h', '25h 1m', '1 day 1 h', '1d 1h'],
  [101 * HOUR - 60, '100h 59m', '100:59:00', '101h', '100h', '4 days 4 h', '4d 5h'],
])('%d seconds', (seconds, ...words) => {
  // The order has to match the columns. `formatDuration` stands apart because it takes
  // milliseconds. At 20 seconds before a full day, `uptime` rounds down to "23 h 59 min", while
  // `formatDuration` rounds to 1440 minutes and so writes "1d".
  const writers = [formatTurnTime, formatClock, shortDuration, formatWorkTime, uptime];
  expect([...writers.map((write) => write(seconds)), formatDuration(1000 * seconds)]).toEqual(words);
});

test('what is over has no time left', () => {
  expect([shortDuration(-5), formatDuration(-1)]).toEqual(['0s', '<1m']);
});
