/*
 * Checks how source text becomes rows: cut into lines, widened for tabs and broad letters, and
 * split at marked words.
 */
import { codeRows, columnsOf, drawnRow, falseEnds, highlightParts } from './code-lines';

// One empty line at the end is dropped, yet an empty text keeps one row.
test.each([
  ['', ['']],
  ['\n', ['']],
  ['a\nb\n', ['a', 'b']],
  ['a\r\n\n', ['a\r', '']],
])('the lines of %j', (text, lines) => {
  expect(codeRows(text)).toEqual(lines.map((line, index) => ({ n: index + 1, text: line, goesOn: false })));
});

// "if a {" has 6 characters, so its tab adds 2 blanks to reach 8. Each broad letter counts as two
// columns.
test.each([
  ['\tif a {\tb', '    if a {  b', 13],
  ['\t\t', '        ', 8],
  ['// 潮位', '// 潮位', 7],
  ['a\u2066b', 'a⟨U+2066⟩b', 10],
])('%j is drawn as %j, in %d columns', (text, drawn, columns) => {
  expect(drawnRow(text)).toBe(drawn);
  expect(columnsOf(text)).toBe(columns);
});

// Blanks must stand on both sides of the edge: in the last row the comma is at column 19, so one
// blank is not enough.
test.each([
  ['const a = 1;', []],
  ['const a = 1;         ', []],
  ['const a = 1;                    eval()', [20]],
  ['const width = 1234;                    eval()', [20]],
  ['潮位 = "潮";\u3000\u3000\u3000\u3000\u3000eval()', [20]],
  ['                         eval()', [20]],
  ['a;                        // ok              eval()', [20, 40]],
  ['one two three four, five six', []],
])('%j seems to end at the columns %j of screens of 20', (drawn, ends) => expect(falseEnds(drawn, 20)).toEqual(ends));

test('an endless line goes on in the next rows, to its end, and no character is cut in two', () => {
  // The single "a" shifts the two-unit emoji, so a cut at every 1000 units would split one.
  const line = `a${'🌊'.repeat(300_000)}`;
  const rows = codeRows(`${line}\nb`);
  expect(rows.map(({ text }) => text).join('')).toBe(`${line}b`);
  expect(Math.max(...rows.map(({ text }) => text.length))).toBeLessThanOrEqual(2000);
  expect(rows.some(({ text }) => /[\ud800-\udbff]$/.test(text))).toBe(false);
  expect([rows[0], rows[1], rows.at(-1)]).toMatchObject([{ n: 1, goesOn: false }, { n: 1, goesOn: true }, { n: 2 }]);
});

// The dot is taken literally, so "axb" is not marked as a whole. Of "foo foobar" the word named
// first wins.
test.each([
  ['Main main', 'MAIN', ['[Main]', ' ', '[main]']],
  ['a.b axb', ' a.b  B ', ['[a.b]', ' ax', '[b]']],
  ['foobar', 'foo foobar', ['[foo]', 'bar']],
  ['a b', '  ', ['a b']],
])('in %j the words of %j are marked', (text, mark, parts) => {
  expect(highlightParts(text, mark).map((part) => (part.match ? `[${part.text}]` : part.text))).toEqual(parts);
});
