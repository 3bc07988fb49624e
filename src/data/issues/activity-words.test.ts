/*
 * Checks how an entry of an issue's history is put into words: first who did it and for whom, then
 * the phrase for a change of each field, and last what is said while the members are not loaded.
 */
import type { Member } from '@/core/hub/people/records';

import { activityWords } from './activity-words';
import type { IssueActivityEntry } from './records';
import { PLATFORM } from './records';

const members = [{ id: 'ada', name: 'Ada' } as Member];
const entry = (fields: Partial<IssueActivityEntry>) =>
  ({ kind: 'updated', actor_id: 'ada', changes: [], ...fields }) as IssueActivityEntry;
const scout = { name: 'Scout' };

// The last two rows differ only in `author_agent`: with it the agent is named and Ada moves to
// `onBehalfOf`, without it Ada is named alone.
test.each<[Partial<IssueActivityEntry>, string, string | undefined]>([
  [{}, 'Ada', undefined],
  [{ actor_id: 'gone' }, 'Former member', undefined],
  [{ actor_id: PLATFORM }, 'Orvane', undefined],
  [{ actor_id: 'scout', on_behalf_of: 'ada', author_agent: scout }, 'Scout', 'Ada'],
  [{ actor_id: 'scout', on_behalf_of: 'ada' }, 'Ada', undefined],
])('%j was done by %s on behalf of %s', (fields, who, onBehalfOf) =>
  expect(activityWords(entry(fields), members)).toEqual({ who, onBehalfOf, what: [] }),
);

// Odd input has its rows too: the title 7 is no text and reads as empty, the unknown state
// "frozen" is shown as it came, and "toString" must not find a method that objects inherit.
test.each([
  ['title', 'Old', 'New', 'renamed this to “New”'],
  ['title', 'Old', 7, 'renamed this to “”'],
  ['state', 'todo', 'in_review', 'moved this to In review'],
  ['state', 'todo', 'frozen', 'moved this to frozen'],
  ['priority', 'low', 'none', 'cleared the priority'],
  ['priority', 'none', 'urgent', 'set the priority to Urgent'],
  ['assignee_id', null, 'ada', 'assigned Ada'],
  ['assignee_id', 'ada', null, 'unassigned Ada'],
  ['milestone_id', 'm', null, 'cleared the milestone'],
  ['milestone_id', null, 'm', 'set the milestone'],
  ['label_ids', [], ['l'], 'changed the labels'],
  ['repository_ids', ['r'], [], 'removed the repositories'],
  ['description', '', 'x', 'changed the description'],
  ['toString', 1, 2, 'changed it'],
])('%s from %j to %j: %s', (field, old, value, words) =>
  expect(activityWords(entry({ changes: [{ field, old, new: value }] }), members).what).toEqual([words]),
);

test('an issue that was opened, before anybody has a name', () => {
  const changes = [{ field: 'assignee_id', old: null, new: 'ada' }];
  expect(activityWords(entry({ kind: 'created', changes }), undefined)).toEqual({
    who: 'Orvane',
    what: ['opened this'],
  });
  // The same change gives a phrase here but none above, where the entry's kind is "created".
  expect(activityWords(entry({ changes }), undefined).what).toEqual(['assigned someone']);
});
