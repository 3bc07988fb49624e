/*
 * Checks the date line of an event and whether a message has files or cards.
 */
import { carriesMore, eventWhen } from './cards';

test('when an event in a chat is', () => {
  // The date is built in local time (month 11 is December), so 09:05 holds in every time zone.
  expect(eventWhen(new Date(2026, 11, 20, 9, 5).toISOString(), false)).toBe('Sun 20 Dec, 09:05');
  expect(eventWhen('2026-12-20T00:00:00Z', true)).toBe('Sun 20 Dec');
});

test.each([
  [{}, false],
  [{ files: [], cards: [{}] }, true],
  [{ files: [{}] }, true],
])('%j carries more than words: %s', (message, more) => {
  expect(carriesMore(message as never)).toBe(more);
});
