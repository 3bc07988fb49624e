/*
 * Pins the rules of the file search and of raw downloads: the order of ranked names, the grouping
 * of found lines, previews by extension, and the escaping of paths. The functions are called
 * directly, with no screen drawn.
 */
import { matchItems } from './found-items';
import { previewKind } from './preview-kind';
import { rankFiles } from './rank-files';
import { rawCachedName, rawFileAddress } from './raw-files';

/**
 * The two paths 'docs/old/a.md' and 'docs/new/a.md' are equally long, so their place here decides
 * between them. 'x/Glib.c' holds "lib" in its name and 'src/lib/b.md' just in a folder, so the
 * first wins.
 */
const FILES = ['docs/old/a.md', 'src/lib/b.md', 'docs/a.md', 'docs/new/a.md', 'x/Glib.c'];

test.each([
  ['a.md', 9, ['docs/a.md', 'docs/old/a.md', 'docs/new/a.md']],
  ['a.md', 1, ['docs/a.md']],
  ['LIB', 9, ['x/Glib.c', 'src/lib/b.md']],
  [' ', 2, ['docs/old/a.md', 'src/lib/b.md']],
  ['zebra', 9, []],
])('“%s” finds at most %d: %j', (query, limit, found) =>
  expect(rankFiles(FILES, query, limit)).resolves.toEqual(found),
);

test('a long list is ranked to its end, unless the next letter calls it off', async () => {
  // 6000 paths make three batches, of 2500, 2500 and 1000. 'src/5990.c' lies in the last one, so
  // finding it shows that the whole list was read.
  const files = Array.from({ length: 6000 }, (_, n) => `src/${n}.c`);
  const calledOff = new AbortController();
  const early = rankFiles(files, '599', 2, calledOff.signal);
  // Queued after the first pause of `rankFiles`, so the abort falls between batches and is seen at
  // the next pause.
  setTimeout(() => calledOff.abort());
  expect(await early).toBeUndefined();
  expect(await rankFiles(files, '599', 2)).toEqual(['src/599.c', 'src/5990.c']);
});

test('found lines stand under their file, though another file came between', () => {
  const matches = ['a', 'b', 'a'].map((path, line) => ({ path, line, column: 1, text: '' }));
  const keys = matchItems({ matches, truncated: true }, 'x').map(({ key }) => key);
  expect(keys).toEqual(['g:a', 'm:a:0:1', 'm:a:2:1', 'g:b', 'm:b:1:1', 'cut']);
});

test('a file is known by its last extension, in any case', () => {
  expect(['photo.JPG', '.png', 'a.png.gz', 'pdf'].map(previewKind)).toEqual(['image', undefined, undefined, undefined]);
});

test('a path can change neither the address of a download nor where it is kept', () => {
  expect(rawFileAddress('https://hub/', 't/1', '', 'a&repo=b c', true)).toBe(
    'https://hub/api/v1/threads/t%2F1/files/raw?path=a%26repo%3Db+c&download=1',
  );
  expect(rawCachedName('t1', '', '../c:\\app/main.md')).toBe('t1-.._c__app_-main.md');
});
