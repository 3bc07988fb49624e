/*
 * Checks that a diff source survives the trip through a route parameter, that anything unusable
 * falls back to the uncommitted work, and that labels are cut cleanly.
 */
import type { DiffSource } from './diff-source';
import { decodeSource, encodeSource, firstWords, sameSource, sourceRepos, UNCOMMITTED } from './diff-source';

/**
 * The summary contains "%22" so that a decoding step too many would show: it would turn into a
 * quotation mark.
 */
const commit: DiffSource = { kind: 'commit', repo: 'api', sha: 'abc', summary: 'escape %22' };

test.each([
  undefined,
  '',
  'turn',
  'null',
  '{"kind":"other"}',
  '{"kind":"turn_at","seq":"4","n":1,"text":""}',
  '{"kind":"commit"}',
])('the parameter %p stands for the uncommitted work', (parameter) =>
  expect(decodeSource(parameter)).toBe(UNCOMMITTED),
);

test('a commit reads back, and belongs to its repository alone', () => {
  expect(decodeSource(encodeSource(commit))).toEqual(commit);
  expect(sourceRepos(commit, ['web', 'api'])).toEqual(['api']);
  // The summary is only for display and does not count in the comparison.
  expect(sameSource(commit, { ...commit, summary: 'Reworded' })).toBe(true);
  expect(sameSource(commit, { ...commit, repo: 'web' })).toBe(false);
});

test('the first words stand in one line, and end without a blank', () => {
  expect(firstWords(' ab\n cd ', 5)).toBe('ab cd');
  // Four characters are kept, "abc" and a blank; the blank goes before the ellipsis is added.
  expect(firstWords('abc defg', 5)).toBe('abc…');
});
