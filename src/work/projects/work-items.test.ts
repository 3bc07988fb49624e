import type { IssueState } from '@/data/issues/records';
import { testIssue } from '@/data/issues/test-issue';

import { activityLine, myIssues } from './work-items';

const NOW = Date.parse('2026-03-01T12:00:00Z');

test.each<[IssueState[], string, string]>([
  [[], '', 'Nothing open'],
  [['todo', 'in_review', 'in_progress', 'in_progress'], '2026-03-01T09:00:00Z', '2 in progress · 1 in review · 3h ago'],
  [['todo', 'todo'], '2026-03-01T12:00:05Z', '2 to do · just now'],
  [['done'], '2026-01-12T12:00:00Z', 'on 12 Jan'],
])('a project with %j, last changed at %s', (states, newest, line) => {
  const issues = states.map((state, at) =>
    testIssue('1', { state, updated_at: at === 0 ? newest : '2025-01-01T00:00:00Z' }),
  );
  expect(activityLine(issues, NOW)).toBe(line);
});

test('the person’s issues stand by state, priority, last change and project', () => {
  const mine = { assignee_id: 'ann' };
  const lists = [
    [testIssue('e', mine), testIssue('unassigned'), testIssue('b', { ...mine, state: 'in_review' })],
    undefined,
    [
      testIssue('f', mine),
      testIssue('d', { ...mine, updated_at: '2026-03-01T08:30:00-01:00' }),
      testIssue('c', { ...mine, priority: 'low' }),
      testIssue('a', { ...mine, state: 'in_progress' }),
    ],
  ];
  expect(
    myIssues(lists, 'ann')
      .map(({ id }) => id)
      .join(''),
  ).toBe('abcdef');
  expect(myIssues(lists, undefined)).toEqual([]);
});
