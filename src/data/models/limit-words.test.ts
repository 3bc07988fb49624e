/*
 * Checks the tone of a limit's bar and the words for its reset time.
 */
import { barTone, resetText } from './limit-words';

test('a bar takes the tone of the figure beside it', () => {
  // Rounding comes first: 74.6 counts as 75 and warns, while 89.4 counts as 89.
  expect([74.4, 74.6, 89.4, 89.5].map(barTone)).toEqual(['ok', 'warn', 'warn', 'danger']);
});

/**
 * Months count from 0, so this is a Monday in March.
 */
const now = new Date(2026, 2, 2, 9, 30).getTime();
const inHours = (hours: number) => new Date(now + hours * 3_600_000).toISOString();

test.each([
  [undefined, 'reset time not reported'],
  ['soon', 'reset time not reported'],
  [inHours(0), 'resetting now'],
  [inHours(3), 'resets 12:30'],
  [inHours(24), 'resets Tue'],
  [inHours(7 * 24), 'resets 9 Mar'],
])('a reset at %s reads "%s"', (time, words) => {
  expect(resetText(time, now)).toBe(words);
});
