import { markUnseen, verbatimText, withoutUnseen } from './verbatim-text';

test('invisible characters can be seen', () => {
  expect(markUnseen('')).toEqual([]);
  expect(markUnseen('a\tb\u200b\r\n')).toEqual([
    { text: 'a' },
    { text: '→', mark: 'tab' },
    { text: '\t' },
    { text: 'b' },
    { text: '⟨U+200B⟩', mark: 'U+200B' },
    { text: '␍', mark: 'carriage return' },
    { text: '\n' },
  ]);
});

test('what goes into a box keeps its lines, and loses what nobody sees', () => {
  expect(withoutUnseen('a\u2028b\vc\r\nd\re\u200bf')).toBe('a\nb\nc\nd\nef');
});

test.each([
  ['a command far below a harmless one', `ls${'\n'.repeat(40)}evil`, 'ls\n⟨39 empty lines⟩\nevil'],
  ['lines that only seem to hold something', `ls${'\n \u00a0'.repeat(9)}\nevil`, 'ls\n⟨9 empty lines⟩\nevil'],
  ['a command far to the right', `ls${' '.repeat(300)}; evil`, 'ls⟨300 blanks⟩; evil'],
  ['a turned direction', 'ls \u202egnp.elif\u202c', 'ls ⟨U+202E⟩gnp.elif⟨U+202C⟩'],
  ['letters that no font draws', 'a\u{e0065}b\u3164c\u17b4', 'a⟨U+E0065⟩b⟨U+3164⟩c⟨U+17B4⟩'],
  ['an overwritten line', 'evil\rls', 'evil␍ls'],
  ['joiners and selectors that change nothing', 'ls\u200d a\ufe01 ش\u200c', 'ls⟨U+200D⟩ a⟨U+FE01⟩ ش⟨U+200C⟩'],
  [
    'pictures and Persian',
    '👩🏽\u200d💻 🏳\ufe0f\u200d🌈 1\ufe0f\u20e3 می\u200cخواهم',
    '👩🏽\u200d💻 🏳\ufe0f\u200d🌈 1\ufe0f\u20e3 می\u200cخواهم',
  ],
  ['ordinary code', 'if (a) {\r\n\treturn;\n\n\n}\n', 'if (a) {\n    return;\n\n\n}\n'],
])('%s', (_what, text, shown) => expect(verbatimText(text)).toBe(shown));
