/*
 * Checks how touches become a kind and a phrase, and how entries are grouped, ordered, filtered
 * and linked.
 */
import type { TouchedFile } from '@/data/sessions/records';

import { graphEntries, graphGroups } from './graph-groups';
import { fileKind, touchedWords } from './touched-files';

/**
 * The facts are spread last, so they can replace even the repository. The cast hides fields left
 * out, such as last_seq in the first test.
 */
const touched = (path: string, facts: Partial<TouchedFile>) =>
  ({ repo: 'web', path, reads: 0, edits: 0, seen: 0, searches: 0, created: false, ...facts }) as TouchedFile;

// The kinds have a rank: an edit outweighs three reads, and a created file stays new however often
// it was edited.
test.each([
  [{ reads: 3, edits: 1 }, 'edited', 'Read 3 times, edited once'],
  [{ edits: 2, created: true }, 'new', 'Written twice'],
  [{ seen: 1, searches: 1 }, 'found', 'Found by a search once, searched once'],
])('%j is %s: %s', (facts, kind, words) => {
  const file = touched('a', facts);
  expect([fileKind(file), touchedWords(file)]).toEqual([kind, words]);
});

test('what was touched last comes first, and an import stays within its repository', () => {
  const files = [
    touched('src/a', { reads: 1, last_seq: 1 }),
    touched('top', { reads: 1, last_seq: 2 }),
    touched('src/b', { edits: 1, last_seq: 3 }),
    touched('src/a', { reads: 1, last_seq: 0, repo: 'api' }),
  ];
  const entries = graphEntries(files, [{ repo: 'web', from: 'src/b', to: 'src/a' }]);
  const order = (...hidden: 'edited'[]) =>
    graphGroups(entries.values(), hidden).flatMap((group) => group.files.map(({ key }) => key));
  // Hiding edited files drops src/b, so the latest touch in web's src falls from 3 to 1 and the
  // root folder, at 2, moves ahead.
  expect(order()).toEqual(['web:src/b', 'web:src/a', 'web:top', 'api:src/a']);
  expect(order('edited')).toEqual(['web:top', 'web:src/a', 'api:src/a']);
  expect([...entries.values()].map(({ importedBy }) => importedBy)).toEqual([['src/b'], [], [], []]);
});
