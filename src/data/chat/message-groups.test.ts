/*
 * Checks when a message goes on under the header of the one before, and which words the day
 * dividers carry. Days depend on the phone's time zone, so the tests that turn on a date set the
 * zone first and pass a fixed `now`.
 */
import { setTimeZone } from 'local-hub/testing/clock';

import { continuesGroup, dayLabel, dayStartLabel } from './message-groups';
import type { ChatMessage } from './records';

/**
 * By default two messages share author and time and are not deleted, so a row changes just what it
 * is about.
 */
const message = (fields: Partial<ChatMessage> = {}) =>
  ({ author_id: 'ada', deleted: false, created_at: '2026-03-03T12:00:00Z', ...fields }) as ChatMessage;
const at = (created_at: string) => ({ created_at });
const agent = { name: 'Scout', kind: 'custom' };

// The window of 300,000 ms includes its end: 12:05:00.000 still continues the group, one
// millisecond more does not. Agents are compared by id before name, which keeps namesakes apart.
test.each<[string, Partial<ChatMessage>, Partial<ChatMessage>, boolean]>([
  ['five minutes later', {}, at('2026-03-03T12:05:00Z'), true],
  ['a moment after that', {}, at('2026-03-03T12:05:00.001Z'), false],
  ['a second earlier, by the phone', {}, at('2026-03-03T11:59:59Z'), true],
  ['of somebody else', {}, { author_id: 'ben' }, false],
  ['through a tool', {}, { via: 'Deploy bot' }, false],
  ['of an agent', {}, { author_agent: agent }, false],
  ['of the same agent', { author_agent: { ...agent, id: 'a' } }, { author_agent: { ...agent, id: 'a' } }, true],
  ['of its namesake', { author_agent: { ...agent, id: 'a' } }, { author_agent: { ...agent, id: 'b' } }, false],
  ['after a deleted one', { deleted: true }, {}, false],
  ['that is deleted', {}, { deleted: true }, false],
])('a message %s: under the same header?', (_, before, after, continues) =>
  expect(continuesGroup(message(before), message(after))).toBe(continues),
);

test('midnight parts messages, here and not in London', () => {
  // In New York these are 23:58 and 00:01. Three minutes are well within the window, so only the
  // change of day can part them.
  const [late, early] = [message(at('2026-03-03T04:58:00Z')), message(at('2026-03-03T05:01:00Z'))];
  setTimeZone('America/New_York');
  expect(continuesGroup(late, early)).toBe(false);
  const now = Date.parse('2026-03-03T12:00:00Z');
  // Index 2 lies behind the end of the list and gets no divider.
  expect([0, 1, 2].map((index) => dayStartLabel([late, early], index, now))).toEqual(['Yesterday', 'Today', undefined]);
  setTimeZone('Europe/London');
  expect(continuesGroup(late, early)).toBe(true);
  expect([0, 1].map((index) => dayStartLabel([late, early], index, now))).toEqual(['Today', undefined]);
});

// Yesterday is a step in the calendar, not 24 hours. In London, 23:30Z on 29 March is 00:30 on the
// 30th; 24 hours earlier it was 23:30 on the 28th, so subtracting hours would skip the 29th.
test.each([
  ['Europe/London', '2026-03-04T23:30:00Z', '2026-03-05T00:10:00Z', 'Yesterday'],
  ['UTC', '2025-03-03T12:00:00Z', '2026-03-05T12:00:00Z', 'Mon 3 Mar 2025'],
  ['UTC', '2026-03-02T12:00:00Z', '2026-03-05T12:00:00Z', 'Mon 2 Mar'],
  ['UTC', '2024-12-31T12:00:00Z', '2025-01-02T12:00:00Z', 'Tue 31 Dec 2024'],
  // Half past midnight after the night in which the clocks went forward: a day of 23 hours ago.
  ['Europe/London', '2026-03-29T12:00:00Z', '2026-03-29T23:30:00Z', 'Yesterday'],
  ['Europe/London', '2026-03-28T12:00:00Z', '2026-03-29T23:30:00Z', 'Sat 28 Mar'],
  ['America/New_York', '2026-03-08T16:00:00Z', '2026-03-09T04:30:00Z', 'Yesterday'],
  // The last hour of the day on which they went back: 25 hours long.
  ['Europe/London', '2026-10-24T12:00:00Z', '2026-10-25T23:30:00Z', 'Yesterday'],
  ['America/New_York', '2026-10-31T16:00:00Z', '2026-11-02T04:30:00Z', 'Yesterday'],
])('in %s, %s seen at %s is "%s"', (zone, time, now, words) => {
  setTimeZone(zone);
  expect(dayLabel(time, Date.parse(now))).toBe(words);
});
