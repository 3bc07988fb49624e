/*
 * Checks the step from typed and picked values to what is sent. A null stands for nothing to send,
 * either because the text breaks the rule or because nothing has changed.
 */
import { descriptionChange, newIssueRequests, titleChange, withChanges } from './issue-edits';
import { testIssue } from './test-issue';

test.each([
  ['  ', null],
  [' Refunds\u00a0', null],
  [` ${'x'.repeat(200)} `, { title: 'x'.repeat(200) }],
  ['x'.repeat(201), null],
])('the title "Refunds" edited to %j', (text, change) => {
  // trim also takes the no-break space, so that row equals the old title. The length counts after
  // trimming: 200 letters between blanks pass, 201 do not.
  expect(titleChange('Refunds', text)).toEqual(change);
});

test('a description goes out as typed', () => {
  expect(descriptionChange('Why', 'Why')).toBeNull();
  expect(descriptionChange('Why', 'Why ')).toEqual({ description: 'Why ' });
});

test('a change clears with null and keeps what it does not name', () => {
  const issue = testIssue('1', { assignee_id: 'ann', milestone_id: 'beta' });
  // toEqual overlooks the assignee_id that withChanges leaves behind as undefined.
  expect(withChanges(issue, { assignee_id: null, state: 'done' })).toEqual(
    testIssue('1', { milestone_id: 'beta', state: 'done' }),
  );
});

test('a new issue carries only what was chosen, and its state follows', () => {
  const form = {
    title: ' Refunds ',
    description: ' \n',
    state: 'todo' as const,
    priority: 'none' as const,
    labelIds: [],
  };
  // toStrictEqual would fail on a key that holds undefined, so this proves that unchosen fields
  // are absent.
  expect(newIssueRequests(form)).toStrictEqual({ create: { title: 'Refunds' } });
  expect(newIssueRequests({ ...form, title: ' ' })).toBeNull();
  expect(
    newIssueRequests({
      ...form,
      description: ' a ',
      state: 'done',
      priority: 'low',
      assigneeId: 'ann',
      milestoneId: 'beta',
      labelIds: ['bug'],
    }),
  ).toStrictEqual({
    create: {
      title: 'Refunds',
      description: ' a ',
      priority: 'low',
      assignee_id: 'ann',
      milestone_id: 'beta',
      label_ids: ['bug'],
    },
    then: { state: 'done' },
  });
});
