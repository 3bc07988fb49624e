import { fuzzyScore } from './fuzzy-score';

test.each([
  ['at the very start', 'CLA', 'Claude', 1299.4],
  ['at the start of a word', 'op', 'Claude · Opus', 1189.7],
  ['inside a word', 'aud', 'claude', 997.4],
  ['as letters in order', 'cld', 'claude', 28],
  ['as the first letters of words', 'fs', 'fuzzy-score', 22],
  ['with each of two words', ' cld  aud ', 'claude', 1025.4],
  ['without words', '  ', 'claude', 0],
])('a match %s', (_name, query, text, score) => {
  expect(fuzzyScore(query, text)).toBeCloseTo(score);
});

test.each(['dlc', 'claude x', 'cc'])('"%s" does not match', (query) => {
  expect(fuzzyScore(query, 'claude')).toBeUndefined();
});
