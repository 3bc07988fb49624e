/*
 * Checks the path from an agent's raw questions to the answers sent back: unusable parts are
 * dropped, taps build up a choice, and choices become answers under the words of their questions.
 */
import type { AskedQuestion } from './agent-questions';
import { answerOf, answersOf, askedQuestions, choose, NO_CHOICE } from './agent-questions';

const question = (multiSelect: boolean): AskedQuestion => ({
  question: 'Which?',
  header: '',
  multiSelect,
  options: ['A', 'B', 'C'].map((label) => ({ label, description: '' })),
});

/** The choice after taps: "A" picks, "-A" takes away, "" is the free answer. */
const after = (multiSelect: boolean, ...taps: string[]) =>
  taps.reduce(
    (choice, tap) => choose(question(multiSelect), choice, tap.replace('-', '') || undefined, !tap.startsWith('-')),
    { ...NO_CHOICE, other: ' None ' },
  );

test('questions without words and options without a label are dropped', () => {
  const options = [{ label: 'A', description: 'First' }, { description: 'No label' }, null];
  // Only a real `true` would allow several answers, so 'yes' becomes false. A missing header
  // becomes an empty text.
  expect(
    askedQuestions({ questions: [{ question: 'Which?', options, multiSelect: 'yes' }, { question: ' ' }, 7] }),
  ).toEqual([{ question: 'Which?', header: '', multiSelect: false, options: [{ label: 'A', description: 'First' }] }]);
  expect(askedQuestions({})).toEqual([]);
});

// A single choice keeps the last tap, be it an option or the free answer. With several, C then A
// still gives "A, C, None": options keep the question's order, and the trimmed free answer comes
// last.
test.each([
  [false, ['A', 'B'], 'B'],
  [false, ['A', ''], 'None'],
  [false, ['', 'A'], 'A'],
  [false, ['A', '-A'], ''],
  [false, ['', '-'], ''],
  [true, ['C', 'A', ''], 'A, C, None'],
  [true, ['C', 'A', '', '-C', '-'], 'A'],
])('several answers %s, taps %j: %j', (multiSelect, taps, answer) =>
  expect(answerOf(question(multiSelect), after(multiSelect, ...taps))).toBe(answer),
);

test('answers go when every question has one', () => {
  const questions = [question(false), { ...question(false), question: 'When?' }];
  const picked = after(false, 'A');
  expect(answersOf(questions, [picked, picked])).toEqual({ 'Which?': 'A', 'When?': 'A' });
  // One open question holds back all answers, whether its choice is missing or its free answer is
  // blank.
  expect(answersOf(questions, [picked])).toBeUndefined();
  expect(answersOf(questions, [picked, { ...NO_CHOICE, other: ' ', withOther: true }])).toBeUndefined();
  expect(answersOf([], [])).toBeUndefined();
});
