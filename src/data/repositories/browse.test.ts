/*
 * Runs the pure helpers for browsing a repository: ordering branches and entries, splitting paths,
 * reading address parameters and telling an empty copy. They work on their arguments alone, so no
 * test hub is set up.
 */
import { isEmptyCopy } from './browse';
import {
  baseName,
  branchesDefaultFirst,
  directoriesFirst,
  parentDirectories,
  parseRepositorySearch,
} from './manage/browse';

test('the default branch and folders come first, the rest stays in order', () => {
  const branches = ['a', 'main', 'b'].map((name) => ({ name }));
  expect(branchesDefaultFirst(branches, 'main').map(({ name }) => name)).toEqual(['main', 'a', 'b']);
  // Each name is the entry's original position, so 1, 3, 0, 2 shows both folders moved ahead with
  // the order kept inside each group. A link does not count as a folder.
  const entries = ['file', 'dir', 'link', 'dir'].map((type, at) => ({ name: `${at}`, type }));
  expect(directoriesFirst(entries).map(({ name }) => name)).toEqual(['1', '3', '0', '2']);
});

test.each([
  [
    '/src//app/main.ts/',
    'main.ts',
    [
      { name: 'src', path: 'src' },
      { name: 'app', path: 'src/app' },
    ],
  ],
  ['main.ts', 'main.ts', []],
  ['/', '', []],
])('the path "%s" ends in "%s"', (path, name, parents) => {
  // Empty parts are filtered out before the last one is taken, so leading, doubled and trailing
  // slashes leave no trace, and "/" has no last part at all.
  expect(baseName(path)).toBe(name);
  expect(parentDirectories(path)).toEqual(parents);
});

// A file wins over a path, and blame survives only beside a file, always as the literal true.
// Values of the wrong type are left out rather than reported.
test.each([
  [
    { ref: 'main', file: 'a', path: 'b', blame: '1' },
    { ref: 'main', file: 'a', blame: true },
  ],
  [{ ref: '', path: 'b', blame: true }, { path: 'b' }],
  [{ file: ['a'], path: 3, blame: 'yes' }, {}],
  [{ file: 'a', blame: 'false' }, { file: 'a' }],
])('the address parameters %j ask for %j', (params, search) => expect(parseRepositorySearch(params)).toEqual(search));

// A missing branch or commit means "empty" only once the copy is ready; during copying both are
// simply not known yet.
test.each([
  ['ready', 'main', 'abc', false],
  ['ready', '', '', true],
  ['copying', undefined, undefined, false],
] as const)('a copy %s with the branch %s at %s is empty: %s', (copy_state, default_branch, head_sha, empty) =>
  expect(isEmptyCopy({ copy_state, default_branch, head_sha })).toBe(empty),
);
