/*
 * Covers the two steps from a link to a file: its target is split into a path and a line, then
 * that path is placed in a repository or the work folder. Either step answers undefined for what
 * it can't place.
 */
import { fileTarget, parseFileHref } from './file-links';

// A line mark counts only at the end: "/a:3:12:4" gives up ":12:4" and keeps ":3" in its path. An
// encoded slash stays "%2F", and "/100%" can't be decoded, so it is taken as written.
test.each([
  ['/src/a.ts', { path: '/src/a.ts' }],
  [' FILE:///src/a%20b%2Fc.ts ', { path: '/src/a b%2Fc.ts' }],
  ['file:///C:/a', { path: '/C:/a' }],
  ['C:\\a.ts:12', { path: 'C:\\a.ts', line: 12 }],
  ['/a.ts:12:4', { path: '/a.ts', line: 12 }],
  ['/a:3:12:4', { path: '/a:3', line: 12 }],
  ['/a.ts#L3-L9', { path: '/a.ts', line: 3 }],
  ['/a.ts#L3-9', { path: '/a.ts', line: 3 }],
  ['/a.ts#L0', { path: '/a.ts' }],
  ['/a.ts:12b', { path: '/a.ts:12b' }],
  ['/100%', { path: '/100%' }],
  ['/', undefined],
  ['//host/a', undefined],
  ['a.ts', undefined],
  ['https://a.b/c', undefined],
])('the file that %j names', (target, file) => expect(parseFileHref(target)).toEqual(file));

test('a file lies in the innermost repository, and in the work folder only without any', () => {
  const repos = [
    { name: 'web', path: '/home/ada/web/' },
    { name: 'docs', path: '/home/ada/web/docs' },
    { name: 'win', path: 'C:\\code' },
  ];
  const inRepos = (path: string) => fileTarget(path, '/home/ada', repos);
  expect(inRepos('/home/ada/web/docs/a.md')).toEqual({ repo: 'docs', path: 'a.md' });
  expect(inRepos('/home/ada/web/src/a.ts/')).toEqual({ repo: 'web', path: 'src/a.ts' });
  expect(inRepos('C:\\code\\src\\a.ts')).toEqual({ repo: 'win', path: 'src/a.ts' });
  // The path begins with the web folder, but the ".." behind it leads out again.
  expect(inRepos('/home/ada/web/../secret')).toBeUndefined();
  expect(inRepos('/home/ada/website/a')).toBeUndefined();
  expect(inRepos('/home/ada/notes')).toBeUndefined();
  expect(fileTarget('/home/ada/notes', '/home/ada', [])).toEqual({ repo: '', path: 'notes' });
  // Without its slash the root folder is empty, and an empty folder holds nothing.
  expect(fileTarget('/notes', '/', [])).toBeUndefined();
});
