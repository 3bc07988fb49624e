/*
 * Checks from texts with a marked caret which words open a list, what a picked suggestion leaves
 * in the box, and where the caret lands after an edit. `at` cuts out the mark, so its index is the
 * caret's place in the text that remains.
 */
import { boxTrigger, closedKey, replaceTrigger, triggerAt } from './triggers';
import { caretAfterEdit } from './use-caret';

/** "|" marks the caret. */
const at = (marked: string) => [marked.replace('|', ''), marked.indexOf('|')] as const;

// The query ends at the caret, so "#12|34" asks for 12. Any currency sign works like "$", and "5x"
// is a skill because x is no ending of an amount, as k or m would be.
test.each([
  ['see #12|', 'pull', '12'],
  ['#|', 'pull', ''],
  ['#12|34', 'pull', '12'],
  ['a\n!WEB-12|', 'issue', 'WEB-12'],
  ['$|', 'skill', ''],
  ['€review|', 'skill', 'review'],
  ['$5x|', 'skill', '5x'],
  ['$foo:bar|', 'skill', 'foo:bar'],
  ['/|', 'command', ''],
  ['@src/comp|', 'file', 'src/comp'],
])('%j asks for a %s', (marked, kind, query) => expect(triggerAt(...at(marked))).toMatchObject({ kind, query }));

// "/s|rc/app" shows that the letters behind the caret count too when a path is told from a
// command.
test.each([
  ...['#-x|', '#a.b|', 'x#12|', '|#12', '#12 |', '/src/app|', '/s|rc/app'],
  ...['$5|', '$5.99|', '$1,000|', '$2k|', '$3.5M|', '$1e6|', '$10).|'],
])('%j asks for nothing', (marked) => expect(triggerAt(...at(marked))).toBeUndefined());

test('a box acts only on what it can look up, and not on a list that was closed here', () => {
  expect(boxTrigger('@a', 2, { projectId: 'p' })).toBeUndefined();
  expect(boxTrigger('#1', 2, {})).toBeUndefined();
  expect(boxTrigger('#1', 2, { projectId: 'p' })?.kind).toBe('pull');
  expect(boxTrigger('@a', 2, { threadId: 't' }, closedKey('@a', 2))).toBeUndefined();
  expect(boxTrigger('@ab', 3, { threadId: 't' }, closedKey('@a', 2))?.kind).toBe('file');
});

// In the first row the insert ends with a space and one follows the caret, so one is dropped: the
// word starts at 3, the insert has 8 letters, and the caret lands at 11.
test.each([
  ['do /re| now', '/review ', 'do /review |now'],
  ['#12|34', 'PR #12 ', 'PR #12 |34'],
  ['@s| too', '@src/', '@src/| too'],
])('in %j, %j is put in', (marked, insert, result) => {
  const [text, caret] = at(result);
  expect(replaceTrigger(at(marked)[0], triggerAt(...at(marked))!, insert)).toEqual({ text, caret });
});

// From "aa" to "aaa" the new letter could stand at any place; the end, 3, is expected.
test.each([
  ['', 'a|'],
  ['aa', 'aaa|'],
  ['ac', 'ab|c'],
  ['abc', 'a|c'],
  ['teh end', 'the| end'],
])('after %j became %j the caret is known', (before, marked) => {
  const [after, caret] = at(marked);
  expect(caretAfterEdit(before, after)).toBe(caret);
});
