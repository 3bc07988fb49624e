/*
 * Checks the text helpers of attachments: how a file gets a free name, how its token is put in,
 * taken out and renamed, and which files a text then sends. The tables pair an input with the
 * exact text expected, spaces included, because the token helpers add or remove spaces around a
 * token.
 */
import { attachmentName, attachmentToken } from './attachment-tokens';
import { insertToken, removeToken, renameToken, sentAttachments, splitByTokens } from './web-page/attachment-tokens';
import { fileKind, isShownImage } from './file-kinds';

test.each([
  ['C:\\photos/IMG 1.PNG', [], 'IMG 1.PNG'],
  ['a]b[c\u0007.txt', [], 'abc.txt'],
  ['...', [], 'file'],
  [' .env. ', [], 'env'],
  ['report.pdf', ['report.pdf', 'report-2.pdf'], 'report-3.pdf'],
  ['notes', ['notes'], 'notes-2'],
  ['archive.tar.gz', ['archive.tar.gz'], 'archive.tar-2.gz'],
])('%j beside %j is called %s', (path, taken, name) => expect(attachmentName(path, taken)).toBe(name));

const a = attachmentToken('a');

test.each([
  [`see ${a} now`, 'see now'],
  [`see ${a}`, 'see'],
  [a, ''],
  [`${a} ${a}`, a],
  ['none', 'none'],
])('"%s" without its token is "%s"', (text, rest) => expect(removeToken(text, 'a')).toBe(rest));

// The caret lands behind the space that follows the token: in "see now" at 3 that is 3 + 1 +
// a.length + 1, so a.length + 5.
test.each([
  ['', 0, `${a} `, a.length + 1],
  ['see now', 3, `see ${a} now`, a.length + 5],
  ['see\nnow', 3, `see ${a} \nnow`, a.length + 5],
  ['see\nnow', 4, `see\n${a} now`, a.length + 5],
])('a token goes into %j at %i', (text, at, result, caret) =>
  expect(insertToken(text, at, a)).toEqual({ text: result, caret }),
);

test('a text sends the files that it still names, and is cut at them', () => {
  const attachment = { id: '1', name: '', content_type: '', size: 0 };
  const file = { name: 'a', state: 'ready', attachment };
  const files = [file, { ...file, name: 'b' }, { name: 'c', state: 'uploading' }];
  const text = `${a}${attachmentToken('x')} and ${a}${attachmentToken('c')}`;
  // The file "a" is named twice but sent once, "b" is not named, and "c" is still uploading.
  expect(sentAttachments(text, files)).toEqual(['1']);
  expect(splitByTokens(text, files)).toEqual([file, '[📎 x] and ', file, files[2]]);
  // "$&" must come out literally; a string replace would expand it to the matched text.
  expect(renameToken(text, 'a', '$&')).toBe('[📎 $&][📎 x] and [📎 $&][📎 c]');
});

test.each([
  ['Report.PDF', 'PDF'],
  ['archive.tar.gz', 'GZ'],
  ['README', 'FILE'],
  ['.bashrc', 'FILE'],
  ['a.backup', 'FILE'],
  ['a.b c', 'FILE'],
])('%s is a %s', (name, kind) => expect(fileKind(name)).toBe(kind));

test('the app draws the pictures that it can', () =>
  expect(['image/webp', 'image/heic', 'image/svg+xml', 'IMAGE/PNG'].map(isShownImage)).toEqual([
    true,
    false,
    false,
    false,
  ]));
