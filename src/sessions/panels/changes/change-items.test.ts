/*
 * Checks which rows the list of changes gets, what its totals count and which paths are taken for
 * tests. The diffs are built from paths alone, so an expected number follows from how many files
 * have text.
 */
import type { ThreadDiff } from '@/core/hub/threads/records';

import type { RepoChanges } from './change-items';
import { changeItems } from './change-items';
import { isTestFile } from './test-files';

/** Each file has two new lines and one less; "cut.c" is missing from the text. */
const diffOf = (...paths: string[]) =>
  ({
    diff: paths
      .map((path) => (path === 'cut.c' ? '' : `diff --git a/${path} b/${path}\n@@ -1 +1 @@\n+a\n+b\n-c\n`))
      .join(''),
    files: paths.map((path) => ({ path, status: 'modified' })),
    truncated: paths.includes('cut.c'),
  }) as ThreadDiff;

const error = new Error('No.');

// Each case gives the entries and the keys of the rows in order. A single repository has an empty
// name, which leaves two colons together in "file::a.c".
test.each<[string, RepoChanges[], string[]]>([
  ['one repository without changes', [{ repo: 'api', diff: diffOf() }], []],
  ['only hidden tests', [{ repo: '', diff: diffOf('a.test.ts') }], []],
  ['a failed read', [{ repo: '', error }], ['wait:']],
  ['a failed second read', [{ repo: '', diff: diffOf('a.c'), error }], ['wait:', 'file::a.c']],
  [
    'two repositories',
    [
      { repo: 'web', diff: diffOf('a.c', 'a.test.ts', 'cut.c') },
      { repo: 'api', diff: diffOf() },
    ],
    ['repo:web', 'file:web:a.c', 'file:web:cut.c', 'tests:web', 'cut:web', 'repo:api', 'none:api'],
  ],
])('the rows of %s', (_, entries, keys) => {
  // Test files are hidden in all these cases, so they appear only as a "tests:" note.
  expect(changeItems(entries, 'None.', true).items.map(({ key }) => key)).toEqual(keys);
});

test('the totals count the lines of the files that are shown', () => {
  const entries = [{ repo: '', diff: diffOf('a.c', 'a.test.ts', 'cut.c') }];
  // Two of the three files have text, which makes 2 × 2 added and 2 × 1 removed. "cut.c" adds no
  // lines but still counts as a file.
  expect(changeItems(entries, '', false)).toMatchObject({ added: 4, removed: 2, files: 3, tests: 1 });
  // With the test file hidden only "a.c" brings lines, while `tests` stays 1.
  expect(changeItems(entries, '', true)).toMatchObject({ added: 2, removed: 1, files: 2, tests: 1 });
});

test('test files are known by their folder or their name', () => {
  const tests = ['test/a.c', 'a/__mocks__/b.js', 'p.spec.h', 'a_test.go', 'a/test_b.py', 'a_spec.rb', 'ATests.kt'];
  // Near misses: "contest" and "Latest" merely contain the letters, and "test" alone is a file,
  // not a folder.
  const others = ['src/test_utils/helper.py', 'contest/a.c', 'a.test.d.ts', 'test', 'test_.py', 'Latest.kt'];
  expect([...tests, ...others].filter((path) => isTestFile({ path }))).toEqual(tests);
});
