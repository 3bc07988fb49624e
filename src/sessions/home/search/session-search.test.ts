import { plainThread } from 'local-hub/sample/sessions';

import type { SessionHit } from '@/core/hub/threads/records';

import { bestHit, groupHits, hitPlace, snippetParts } from './session-search';

const hit = (id: string, field: SessionHit['field'], more?: Partial<SessionHit>): SessionHit => ({
  thread: plainThread(id, {}),
  field,
  snippet: '',
  ...more,
});

test('a session is found once, where its first hit stood, and by what was said before its names', () => {
  const at = new Date(Date.now() - 3.5 * 3_600_000).toISOString();
  const groups = groupHits([
    hit('a', 'branch'),
    hit('b', 'pull_request'),
    hit('a', 'message', { from: 'agent', at }),
    hit('c', 'message', { at }),
    hit('a', 'message', { from: 'you', at }),
  ]);
  expect(groups.map((group) => [group.thread.id, group.hits.length, hitPlace(bestHit(group))])).toEqual([
    ['a', 3, 'Agent · 3h'],
    ['b', 1, 'Pull request'],
    ['c', 1, 'Message · 3h'],
  ]);
});

test.each([
  ['the ⟦tide⟧ is ⟦in\nnow⟧', ['the ', '*tide', ' is ', '*in\nnow']],
  ['⟦a⟧ b ⟦c', ['*a', ' b c']],
  ['a ⟧ b ⟦c⟧', ['a ⟧ b ', '*c']],
  ['⟦⟧', []],
])('the parts of the snippet %j', (snippet, parts) => {
  expect(snippetParts(snippet).map(({ text, match }) => (match ? `*${text}` : text))).toEqual(parts);
});
