/*
 * Checks that a repeat choice and its rule text lead to each other, what becomes of a monthly
 * weekday when the start moves, and how reminders are worded. All days are fixed, so the results
 * don't depend on today.
 */
import { reminderLabel } from './reminders';
import { movedRule, repeatLabel, repeatOf, ruleOf } from './repeats';

// A weekday is the last of its month when seven days later is another month: 24 March leads to the
// 31st and is the fourth, 25 March leads to 1 April and is the last.
test.each([
  ['weekly', '2024-05-15', 'FREQ=WEEKLY;BYDAY=WE', 'Every week on Wednesday'],
  ['monthlyLast', '2024-05-15', 'FREQ=MONTHLY;BYDAY=3WE', 'Every month on the third Wednesday'],
  ['monthlyLast', '2024-03-24', 'FREQ=MONTHLY;BYDAY=4SU', 'Every month on the fourth Sunday'],
  ['monthlyLast', '2024-03-25', 'FREQ=MONTHLY;BYDAY=-1MO', 'Every month on the last Monday'],
  ['monthly', '2024-05-12', 'FREQ=MONTHLY', 'Every month on the 12th'],
  ['monthly', '2024-05-22', 'FREQ=MONTHLY', 'Every month on the 22nd'],
  ['monthly', '2024-05-30', 'FREQ=MONTHLY', 'Every month on the 30th'],
] as const)('%s from %s is %s, and reads back', (choice, day, rule, label) => {
  expect([ruleOf(choice, day), repeatLabel(choice, day), repeatOf(rule, day)]).toEqual([rule, label, choice]);
});

// Plain FREQ=WEEKLY counts as weekly on any day. Monday's code doesn't fit a Tuesday start, and
// lower case doesn't match.
test.each([
  ['', 'none'],
  ['FREQ=WEEKLY', 'weekly'],
  ['FREQ=WEEKLY;BYDAY=MO', 'custom'],
  ['freq=daily', 'custom'],
])('on a Tuesday “%s” is %s', (rule, choice) => {
  expect(repeatOf(rule, '2024-05-14')).toBe(choice);
});

// The fourth Friday of June 2026 is also its last.
test.each([
  ['3FR', 19, 26, '4FR', 'Every month on the fourth Friday'],
  ['4FR', 26, 26, '4FR', 'Every month on the fourth Friday'],
  ['-1FR', 26, 26, '-1FR', 'Every month on the last Friday'],
  ['4FR', 26, 18, '3TH', 'Every month on the third Thursday'],
  ['4FR', 26, 29, '-1MO', 'Every month on the last Monday'],
  ['-2FR', 19, 19, '-2FR', 'Custom (RRULE)'],
])('%s, moved from %i to %i June, is %s: “%s”', (old, from, to, expected, label) => {
  const day = `2026-06-${to}`;
  const rule = movedRule(`FREQ=MONTHLY;BYDAY=${old}`, `2026-06-${from}`, day);
  // The label needs the rule as well: without it, the fourth Friday on the 26th would be called
  // the last.
  expect([rule, repeatLabel(repeatOf(rule, day), day, rule)]).toEqual([`FREQ=MONTHLY;BYDAY=${expected}`, label]);
});

test('a reminder is told in the largest unit that fits it', () => {
  expect([0, 90, 60, 2880].map(reminderLabel)).toEqual([
    'At the start',
    '90 min before',
    '1 hour before',
    '2 days before',
  ]);
});
