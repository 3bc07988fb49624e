/*
 * Checks the words and order of what stands around a list of issues: its sections, its filter
 * chips, the assignees on offer and the names of labels. The functions are called directly with
 * small made-up records, and nothing is drawn.
 */
import type { Member } from '@/core/hub/people/records';
import type { IssueState } from '@/data/issues/records';
import { testIssue } from '@/data/issues/test-issue';

import { assigneeOptions, labelsText } from './field-words';
import { filterChips, toggleMine, withoutFilters, withPick } from './issue-filters';
import { sectionItems } from './issue-items';

/**
 * The id is also the name, so an expected label can be read straight from the id.
 */
const member = (id: string, kind: string): Member => ({ id, name: id, email: '', kind, role: 'member' });
const members = [member('Scout', 'agent'), member('Ann', 'person')];
const labels = ['bug', 'charts'].map((id) => ({ id, name: id, color: 'red' }));

// Numbers are issues, named by their place in the first list. In the first row "done" is issue 0
// and does not appear, because its section is folded. In the last row no issue is open, so the
// headers have no fold and both issues show.
test.each<[IssueState[], IssueState[], string]>([
  [['done', 'in_review', 'todo', 'cancelled'], [], 'To do, 2, In review, 1, Done folded, Cancelled folded'],
  [['done', 'todo'], ['done'], 'To do, 1, Done unfolded, 0'],
  [['cancelled', 'done'], [], 'Done, 1, Cancelled, 0'],
])('issues that are %j, with %j unfolded', (states, unfolded, shown) => {
  const items = sectionItems(
    states.map((state, at) => testIssue(String(at), { state })),
    unfolded,
  );
  const words = items.map((item) =>
    item.kind === 'issue'
      ? item.key
      : item.label + (item.folded === undefined ? '' : item.folded ? ' folded' : ' unfolded'),
  );
  expect(words.join(', ')).toBe(shown);
});

test('a chip names its filter, and what it cannot name', () => {
  // "gone" and "left" are in none of the lists. The milestone becomes "…", while the agent gets
  // the words for someone who has left.
  const search = { state: 'all', priority: 'none', label: 'bug', milestone: 'gone', agent: 'left' } as const;
  const chips = filterChips(search, { members, labels, milestones: [] }, undefined);
  expect(chips.filter(({ selected }) => selected).map(({ label }) => label)).toEqual([
    'All',
    'No priority',
    'bug',
    '…',
    'Former member',
  ]);
});

test('a search holds no defaults, and keeps its tab and order when it is cleared', () => {
  // `toStrictEqual` also fails on a key that is there but undefined, so this proves that the key
  // itself is removed.
  expect(withPick({ state: 'done', sort: 'manual' }, 'state', 'open')).toStrictEqual({ sort: 'manual' });
  expect(withoutFilters({ state: 'done', sort: 'manual', label: 'bug', assignee: 'Ann' })).toStrictEqual({
    state: 'done',
    sort: 'manual',
  });
  expect(toggleMine(toggleMine({ assignee: 'Scout' }, 'Ann'), 'Ann')).toStrictEqual({});
  // Without a known id the press does nothing, and the filter on someone else stays.
  expect(toggleMine({ assignee: 'Scout' }, undefined)).toEqual({ assignee: 'Scout' });
});

test('an assignee who has left stands between the people and the agents', () => {
  expect(assigneeOptions(members, 'left').map(({ label }) => label)).toEqual(['Ann', 'Former member', 'Scout · agent']);
});

test('labels are named in the project’s order', () => {
  // The ids are given in another order, and one is of no label in the project. It is dropped
  // without a sign.
  expect(labelsText(labels, ['charts', 'gone', 'bug'])).toBe('bug, charts');
  expect(labelsText(undefined, ['bug'])).toBe('…');
});
