/*
 * Checks the board's helpers on small made-up issues, and the change of an issue against a test
 * hub. The helpers are called directly, with no cache. The change needs its list and its column
 * fetched first, since it rewrites only what the query cache already holds. It is then made twice,
 * once failing and once succeeding, and both cached forms are compared each time.
 */
import { testPhone } from 'local-hub/testing/phone';
import { testScreen } from 'local-hub/testing/screen';

import { plainThread } from 'local-hub/sample/sessions';
import { issuesQuery } from '@/data/issues/queries';
import type { IssueRecord } from '@/data/issues/records';
import { testIssue } from '@/data/issues/test-issue';

import { issueColumnQuery, parseIssueSearch } from './board';
import { placeIssue, useIssueChange } from './issue-change';
import { issueWorkStates } from './work-states';

const phone = testPhone();
const { change } = testScreen(phone);
const ids = (issues: IssueRecord[] = []) => issues.map(({ id }) => id);

// Plain objects inherit the name `constructor`, so a lookup in a table could take it for a known
// state. A search through the list of tabs does not.
test('an address is read without what is unknown, empty or the default', () => {
  expect(
    parseIssueSearch({ state: 'constructor', priority: 'x', sort: 'newest', q: ' ', label: '', agent: 7 }),
  ).toEqual({});
  expect(parseIssueSearch({ state: 'all', q: ' fog ', label: 'bug' })).toEqual({
    state: 'all',
    q: 'fog',
    label: 'bug',
  });
});

// The ranks are a 0, b 1 and c 2. An empty place puts b first, and a neighbour that is not in the
// list is passed over for the other one. With no place at all, b's rank 1 puts it before c. Other
// sorts leave it where it was, and the last row drops b because it lacks the label.
test.each([
  [{ sort: 'manual' }, {}, 'bac'],
  [{ sort: 'manual' }, { after_id: 'c' }, 'acb'],
  [{ sort: 'manual' }, { after_id: 'gone', before_id: 'a' }, 'bac'],
  [{ sort: 'manual' }, undefined, 'abc'],
  [{}, { after_id: 'c' }, 'abc'],
  [{ label_id: 'bug' }, undefined, 'ac'],
] as const)('in a list of %j, b is put at %j', (filter, place, order) => {
  const list = ['a', 'b', 'c'].map((id, rank) => testIssue(id, { rank }));
  expect(ids(placeIssue(list, filter, list[1]!, place)).join('')).toBe(order);
});

test('a change is written into lists and columns, and taken back when it fails', async () => {
  const list = issuesQuery('harbour', { states: ['todo'] });
  const column = issueColumnQuery('harbour', { states: ['todo'] });
  const before = await phone.client.fetchQuery(list);
  await phone.client.fetchQuery(column);
  const cached = () => [
    ids(phone.client.getQueryData(list.queryKey)),
    ids(phone.client.getQueryData(column.queryKey)?.issues),
  ];
  const close = { issue: before[0]!, changes: { state: 'done' as const } };

  await change(() => useIssueChange('harbour'), close, { status: 500 });
  expect(cached()).toEqual([ids(before), ids(before)]);
  await change(() => useIssueChange('harbour'), close);
  expect(cached()).toEqual([ids(before.slice(1)), ids(before.slice(1))]);
});

// Issue 1 has a failed and a waiting session, and waiting comes first. Issue 2 has only a pull
// request, found by its branch. Issue 3 has an archived session and a closed pull request, so it
// gets no entry.
test('an issue shows the most urgent of what is being done about it', () => {
  const sessions = [
    plainThread('a', { issue_id: '1', state: 'failed' }),
    plainThread('b', { issue_id: '1', state: 'waiting' }),
    plainThread('c', { issue_id: '3', state: 'working', archived_at: '2026-03-01T09:00:00Z' }),
  ];
  const pulls = [
    { state: 'open', head_ref: 'orvane/pay-2' },
    { state: 'closed', head_ref: 'orvane/pay-3' },
  ];
  const states = issueWorkStates(
    ['1', '2', '3'].map((id) => testIssue(id)),
    sessions,
    pulls,
  );
  expect(Object.fromEntries(states)).toEqual({ 1: 'needs-you', 2: 'pr-open' });
});
