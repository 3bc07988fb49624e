import { codeLines, highlightParts } from './code-lines';

test.each([
  ['', ['']],
  ['\n', ['']],
  ['a\nb\n', ['a', 'b']],
  ['a\r\n\n', ['a\r', '']],
])('the lines of %j', (text, lines) => {
  expect(codeLines(text)).toEqual(lines.map((line, index) => ({ n: index + 1, text: line })));
});

test.each([
  ['Main main', 'MAIN', ['[Main]', ' ', '[main]']],
  ['a.b axb', ' a.b  B ', ['[a.b]', ' ax', '[b]']],
  ['foobar', 'foo foobar', ['[foo]', 'bar']],
  ['a b', '  ', ['a b']],
])('in %j the words of %j are marked', (text, mark, parts) => {
  expect(highlightParts(text, mark).map((part) => (part.match ? `[${part.text}]` : part.text))).toEqual(parts);
});
