import { reminderLabel } from './reminders';
import { repeatLabel, repeatOf, ruleOf } from './repeats';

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

test.each([
  ['', 'none'],
  ['FREQ=WEEKLY', 'weekly'],
  ['FREQ=WEEKLY;BYDAY=MO', 'custom'],
  ['freq=daily', 'custom'],
])('on a Tuesday “%s” is %s', (rule, choice) => {
  expect(repeatOf(rule, '2024-05-14')).toBe(choice);
});

test('a reminder is told in the largest unit that fits it', () => {
  expect([0, 90, 60, 2880].map(reminderLabel)).toEqual([
    'At the start',
    '90 min before',
    '1 hour before',
    '2 days before',
  ]);
});
