import { ancestorsOf, parentOf } from './file-paths';
import type { FolderEntry } from './file-tree';
import { treeRows } from './file-tree';
import { changeTints, filterEntries } from './web-page/file-tree';

const folders: Record<string, FolderEntry[]> = {
  '': [
    { name: 'src', dir: true },
    { name: 'docs', dir: true },
    { name: 'a.md', dir: false, size: 12 },
  ],
  src: [
    { name: 'app', dir: true },
    { name: 'lib', dir: true },
  ],
  'src/lib': [],
  'src/app': [{ name: 'Main.c', dir: false }],
};
const children = (folder: string) => folders[folder];

test('the rows of a tree with open folders, changes and a folder that still loads', () => {
  const statuses = new Map([
    ['src/app/Main.c', 'modified'],
    ['a.md', 'added'],
  ]);
  const rows = treeRows(children, new Set(['src', 'src/app', 'src/lib', 'docs', 'a.md']), statuses);
  expect(rows.map((row) => [row.depth, row.key, row.kind === 'note' ? row.text : (row.tint ?? row.changed)])).toEqual([
    [0, 'src', true],
    [1, 'src/app', true],
    [2, 'src/app/Main.c', 'modified'],
    [1, 'src/lib', false],
    [2, 'src/lib/…', 'Empty'],
    [0, 'docs', false],
    [1, 'docs/…', 'Loading…'],
    [0, 'a.md', 'added'],
  ]);
  expect(rows[0]).toMatchObject({ open: true, dir: true });
  expect(rows.at(-1)).toMatchObject({ open: false, changed: false, size: 12 });
});

test('a root that loads has one note, an empty one no row', () => {
  expect(treeRows(() => undefined, new Set(), new Map())).toEqual([
    { kind: 'note', key: '/…', text: 'Loading…', depth: 0 },
  ]);
  expect(treeRows(() => [], new Set(), new Map())).toEqual([]);
});

test.each([
  ['', ' main ', ['src']],
  ['', 'A.M', ['a.md']],
  ['', ' ', ['src', 'docs', 'a.md']],
  ['src', 'SR', ['app', 'lib']],
  ['src', 'main', ['app']],
])('in the folder "%s" the filter "%s" keeps %j', (folder, query, names) => {
  expect(filterEntries(folder, children(folder)!, query, children).map((entry) => entry.name)).toEqual(names);
});

test('the folders above a path', () => {
  expect(ancestorsOf('/a//b/c/')).toEqual(['a', 'a/b']);
  expect(ancestorsOf('a')).toEqual([]);
  expect([parentOf('a/b/c'), parentOf('a')]).toEqual(['a/b', '']);
  expect(changeTints([{ path: 'a/b', status: 'added' }])).toEqual({
    files: new Map([['a/b', 'added']]),
    folders: new Set(['a']),
  });
});
