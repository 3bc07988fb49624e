/*
 * Checks the rules of milestones: when one is due, how its progress is worded, which typed days
 * are accepted, what an edit sends and which milestones an issue may choose. The cases start from
 * one open milestone without issues or a target day, and override only what they test.
 */
import {
  assignableMilestoneOptions,
  milestoneChanges,
  milestoneSummary,
  quickDates,
  readTargetDate,
} from './milestones';
import type { MilestoneRecord } from './records';

const beta: MilestoneRecord = {
  id: 'beta',
  name: 'Beta',
  description: '',
  state: 'open',
  progress: { done: 0, total: 0 },
};

test.each([
  ['2026-03-24', 'open', 'overdue', 'Overdue since 24 Mar 2026'],
  ['2026-03-25', 'open', 'soon', 'Due 25 Mar 2026'],
  // The clocks change in between.
  ['2026-04-01', 'open', 'soon', 'Due 1 Apr 2026'],
  ['2026-04-02', 'open', 'later', 'Due 2 Apr 2026'],
  ['2026-03-24', 'closed', 'later', 'Due 24 Mar 2026'],
  [null, 'open', undefined, undefined],
] as const)('on 25 March, a target of %s that is %s', (target_date, state, due, dueText) => {
  // The day is passed in, so the rows hold whenever the test runs.
  expect(milestoneSummary({ ...beta, target_date, state }, '2026-03-25')).toMatchObject({ due, dueText });
});

test.each([
  [0, 0, 0, 'No issues yet'],
  [2, 3, 67, '2 of 3 done'],
  [1, 8, 13, '1 of 8 done'],
  [29, 200, 15, '29 of 200 done'],
])('%i of %i done', (done, total, percent, progress) => {
  // 1 of 8 is 12.5 and 29 of 200 is 14.5, and both halves round up.
  expect(milestoneSummary({ ...beta, progress: { done, total } }, '2026-03-25')).toMatchObject({ percent, progress });
});

test.each([
  [' ', { ok: true, value: null }],
  [' 2028-02-29 ', { ok: true, value: '2028-02-29' }],
  ['2026-02-29', { ok: false }],
  ['2026-13-01', { ok: false }],
  ['2026-1-5', { ok: false }],
])('the target date %j', (text, read) => {
  // 2026-02-29 and 2026-13-01 fit the pattern and fail only as days that do not exist; 2026-1-5
  // fails the pattern itself.
  expect(readTargetDate(text)).toMatchObject(read);
});

test.each([
  ['2026-01-31', ['2026-02-07', '2026-02-14', '2026-01-31']],
  ['2027-12-20', ['2027-12-27', '2028-01-03', '2027-12-31']],
])('the quick days on %s', (today, days) => {
  // The first day is the end of its own month; from the second, two weeks lead into the next year.
  expect(quickDates(today).map(({ value }) => value)).toEqual(days);
});

test('an edit sends only what has changed', () => {
  const form = { name: ' Beta ', description: '', targetDate: null };
  expect(milestoneChanges(beta, form)).toStrictEqual({});
  // Clearing a day that was set counts as a change, and null is what tells the hub.
  expect(milestoneChanges({ ...beta, target_date: '2026-04-01' }, form)).toStrictEqual({ target_date: null });
  expect(milestoneChanges(beta, { ...form, name: 'x'.repeat(101) })).toBeNull();
});

test('of the closed milestones an issue can keep only its own', () => {
  const closed = (id: string): MilestoneRecord => ({ ...beta, id, state: 'closed' });
  const options = assignableMilestoneOptions([closed('own'), closed('other'), beta], 'own');
  // The options keep the order of the milestones, so the closed one is not moved to the end.
  expect(options.map(({ value }) => value)).toEqual(['own', 'beta']);
});
