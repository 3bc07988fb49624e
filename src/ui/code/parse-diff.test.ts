import { processorTime } from 'local-hub/testing/clock';

import type { HunkLine } from './parse-diff';
import { parseDiff } from './parse-diff';
import { splitRows } from './web-page/split-rows';

const diff = (...lines: string[]) => parseDiff(lines.join('\n'));
const numbered = ({ kind, text, oldNumber, newNumber }: HunkLine) => [kind, oldNumber ?? null, newNumber ?? null, text];

test('a change has its lines, with their numbers on both sides', () => {
  const [file, ...others] = diff(
    'lost line',
    'diff --git a/src/a.ts b/src/a.ts',
    'index 1..2 100644',
    '--- a/src/a.ts',
    '+++ b/src/a.ts',
    '@@ -10,4 +12,5 @@ function a() {',
    ' one\r',
    '-two',
    '+three ',
    '',
    '+four',
    '\\ No newline at end of file',
    '@@ -0,0 +1 @@',
    '+five',
    '@@ broken @@',
    '-- ',
  );
  expect(others).toEqual([]);
  expect(file).toMatchObject({ path: 'src/a.ts', binary: false, added: 3, removed: 2 });
  expect(file).not.toHaveProperty('oldPath');
  expect(file?.hunks.map((hunk) => [hunk.header, ...hunk.lines.map(numbered)])).toEqual([
    [
      '@@ -10,4 +12,5 @@ function a() {',
      ['context', 10, 12, 'one\r'],
      ['del', 11, null, 'two'],
      ['add', null, 13, 'three '],
      ['add', null, 14, 'four'],
    ],
    ['@@ -0,0 +1 @@', ['add', null, 1, 'five'], ['del', 0, null, '- ']],
  ]);
});

test.each([
  ['a/x b/y', 'x', 'y'],
  ['a/docs/a b/c b/docs/a b/c', 'docs/a b/c b/docs/a', 'c'],
  [String.raw`"a/caf\303\251.txt" "b/caf\303\251.txt"`, undefined, 'café.txt'],
  [String.raw`"a/a \"b\"\\303\t.txt" b/plain b/x`, 'a "b"\\303\t.txt', 'plain b/x'],
  [String.raw`a/plain sp "b/\360\237\232\200 b/x"`, 'plain sp', '🚀 b/x'],
])('the paths of %s', (header, oldPath, path) => {
  const files = diff(
    'diff --git a/first b/first',
    '@@ -1 +1 @@',
    '+a',
    `diff --git ${header}`,
    'similarity index 100%',
  );
  expect(files).toMatchObject([
    { path: 'first', added: 1 },
    { path, hunks: [], added: 0 },
  ]);
  expect(files[1]?.oldPath).toBe(oldPath);
});

test('a binary file has no hunks', () => {
  expect(diff('diff --git a/x.png b/x.png', 'Binary files a/x.png and b/x.png differ')).toMatchObject([
    { binary: true, hunks: [] },
  ]);
});

test.each(['', '--- a/x\n+++ b/x\n@@ -1 +1 @@\n+a', 'diff --git a/x b/x\r\n@@ -1 +1 @@\r\n+a\r\n'])(
  'no file begins in %j',
  (text) => expect(parseDiff(text)).toEqual([]),
);

test('a hostile header costs no more than its length', () => {
  const took = processorTime(() => {
    parseDiff(`diff --git a/${' b/'.repeat(70_000)}\r\ndiff --git a/${' "b/'.repeat(50_000)}`);
  });
  expect(took).toBeLessThan(5000);
});

test.each([
  [
    '--+ ',
    [
      ['1', '3'],
      ['2', null],
      ['4', '4'],
    ],
  ],
  [
    '+-',
    [
      [null, '1'],
      ['2', null],
    ],
  ],
  [
    ' -',
    [
      ['1', '1'],
      ['2', null],
    ],
  ],
])('the lines "%s" side by side', (marks, rows) => {
  const hunk = diff('diff --git a/x b/x', '@@ -1 +1 @@', ...[...marks].map((mark, index) => `${mark}${index + 1}`))[0]
    ?.hunks[0];
  expect(splitRows(hunk!).map(({ left, right }) => [left?.text ?? null, right?.text ?? null])).toEqual(rows);
});
