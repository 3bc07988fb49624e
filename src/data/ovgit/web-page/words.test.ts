/*
 * Checks how check counts, the origin of a push and ref names are put into words, then goes
 * through the word tables and calls every function left after merging them, to see that the name
 * it is given appears in its text.
 */
import { HOSTED_TEXT, MOVE_TEXT } from '../manage/words';
import { OVGIT_TEXT, PULL_TEXT } from './texts';
import { checksState, checksSummary, refName, viaWords } from './words';

test.each([
  [{ passed: 3, failed: 1, pending: 2 }, 'failed', 'Checks: 3 passed, 1 failing, 2 running'],
  [{ passed: 3, failed: 0, pending: 2 }, 'pending', 'Checks: 3 passed, 2 running'],
  [{ passed: 3, failed: 0, pending: 0 }, 'passed', 'Checks: 3 passed'],
])('%j', (counts, state, summary) => {
  expect(checksState(counts)).toBe(state);
  expect(checksSummary(counts)).toBe(summary);
});

test('where a push came from and went to', () => {
  expect(['agent:t-1', 'token:laptop', 'device:Quay', 'web'].map(viaWords)).toEqual([
    "a session's agent",
    'token laptop',
    'device Quay',
    'web',
  ]);
  expect(['refs/heads/a/b', 'refs/tags/v1', 'main'].map(refName)).toEqual(['a/b', 'v1', 'main']);
});

test('each question names what it is about', () => {
  const questions = Object.values({ ...HOSTED_TEXT, ...MOVE_TEXT, ...OVGIT_TEXT, ...PULL_TEXT }).filter(
    (text): text is (name: string) => string => typeof text === 'function',
  );
  // Without this line the loop below would pass even if the filter had found no functions at all.
  expect(questions.length).toBeGreaterThan(3);
  for (const question of questions) expect(question('tidewater/gauge')).toContain('tidewater/gauge');
});
