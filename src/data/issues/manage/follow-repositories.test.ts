/*
 * Checks how chosen repositories are split and searched, and which state a copy is in. The split
 * and the search share one list, in which only the second repository is followed already.
 */
import { chosenSplit, matchRepositories, syncState } from './follow-repositories';

const offered = [
  { id: 1, full_name: 'ann/Tides', mine: true },
  { id: 2, full_name: 'port/tides', followed_repository_id: 'tides' },
  { id: 3, full_name: 'port/gauge' },
];

test('what is followed already is only linked', () => {
  expect(chosenSplit([2, 3], offered, 'branches')).toEqual({
    link: ['tides'],
    follow: { github_ids: [3], copy_mode: 'branches' },
  });
  expect(chosenSplit([2], offered, 'branches').follow).toBeUndefined();
});

test('a search finds the company’s repositories first', () => {
  // Both names hold "tides". By name ann/Tides would come first, but mine puts it last.
  expect(matchRepositories(offered, ' TIDES ').map(({ id }) => id)).toEqual([2, 1]);
});

test.each([
  ['copying', 'Gone', { state: 'syncing' }],
  ['failed', 'Gone', { state: 'attention', detail: 'Too large' }],
  ['ready', 'Gone', { state: 'attention', detail: 'Gone' }],
  ['ready', undefined, { state: 'current' }],
] as const)('a copy that is %s, with the error %s', (copy_state, error, state) => {
  const github = { full_name: 'port/tides', error, checked_at: '2026-03-01T09:00:00Z' };
  // toMatchObject passes over the label, which for a current copy depends on the time of the run.
  expect(syncState({ github, copy_state, sync_error: 'Too large' })).toMatchObject(state);
});
