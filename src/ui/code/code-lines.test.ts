import { codeLines, highlightParts } from './code-lines';

test.each([
  ['', ['']],
  ['\n', ['']],
  ['a\nb\n', ['a', 'b']],
  ['a\r\n\n', ['a\r', '']],
  ['\tif a {\tb', ['    if a {    b']],
])('the lines of %j', (text, lines) => {
  expect(codeLines(text)).toEqual(lines.map((line, index) => ({ n: index + 1, text: line })));
});

test('an endless line is cut, and says how much is missing', () => {
  const [whole, cut] = codeLines(`${'a'.repeat(5000)}\n${'b'.repeat(600_000)}`);
  expect(whole?.text).toHaveLength(5000);
  expect(cut?.text).toMatch(/^b{5000}… \(595000 more\)$/);
});

test.each([
  ['Main main', 'MAIN', ['[Main]', ' ', '[main]']],
  ['a.b axb', ' a.b  B ', ['[a.b]', ' ax', '[b]']],
  ['foobar', 'foo foobar', ['[foo]', 'bar']],
  ['a b', '  ', ['a b']],
])('in %j the words of %j are marked', (text, mark, parts) => {
  expect(highlightParts(text, mark).map((part) => (part.match ? `[${part.text}]` : part.text))).toEqual(parts);
});
