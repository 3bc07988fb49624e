import { processorTime } from 'local-hub/testing/clock';

import type { MarkdownBlock, MarkdownInline, MarkdownItem } from './markdown-tree';
import { parseInline } from './parse-inline';
import { isBareLink } from './web-page/parse-inline';
import { markdownReader, parseMarkdown } from './parse-markdown';
import { plainText } from './plain-text';
import { splitCells } from './split-cells';

// The trees in short: a text node is its text, any other node or block a list that begins with its kind.
type Short = string | Short[];

const short = (nodes: MarkdownInline[]): Short[] => nodes.map(shortNode);

function shortNode(node: MarkdownInline): Short {
  switch (node.type) {
    case 'text':
      return node.text;
    case 'code':
      return ['code', node.text];
    case 'link':
      return ['link', node.href, ...short(node.children)];
    case 'file':
      return ['file', node.line === undefined ? node.path : `${node.path} line ${node.line}`, ...short(node.children)];
    default:
      return [node.type, ...short(node.children)];
  }
}

function shortBlock(block: MarkdownBlock): Short {
  switch (block.type) {
    case 'paragraph':
      return ['p', ...short(block.inlines)];
    case 'heading':
      return [`h${block.level}`, ...short(block.inlines)];
    case 'quote':
      return ['quote', ...short(block.inlines)];
    case 'code':
      return ['code', block.lang, block.text];
    case 'list':
      return [block.ordered ? 'ol' : 'ul', ...block.items.map(shortItem)];
    case 'table':
      return [
        'table',
        block.aligns.map((align) => align ?? 'none'),
        ...[block.header, ...block.rows].map((row) => row.map(short)),
      ];
    case 'rule':
      return ['rule'];
  }
}

/** What stands before its words, and they alone if it holds nothing else. */
function shortItem({ number, done, blocks }: MarkdownItem): Short {
  const marks = [number ?? [], done ?? []].flat().map(String);
  const [first, ...more] = blocks;
  return first?.type === 'paragraph' && more.length === 0
    ? [...marks, ...short(first.inlines)]
    : [...marks, ...blocks.map(shortBlock)];
}

test.each<[string, Short[]]>([
  ['a `b\nc` `` d', ['a ', ['code', 'b\nc'], ' `` d']],
  ['**a _b_** __c *d*__', [['strong', 'a ', ['em', 'b']], ' ', ['strong', 'c ', ['em', 'd']]]],
  ['**a*b**', ['*', ['em', 'a'], 'b**']],
  ['***x***', ['*', ['strong', 'x'], '*']],
  ['**open', ['**open']],
  ['* a* *b * ** c** *d e*', ['* a* *b * ** c** ', ['em', 'd e']]],
  ['120*80*60 cm, *.log and *.tmp, src/*/e.ts, /*/f', ['120*80*60 cm, *.log and *.tmp, src/*/e.ts, /*/f']],
  ['Kolleg*innen, salarié*es et retraité*es', ['Kolleg*innen, salarié*es et retraité*es']],
  ['snake_case_name _a_b _c_', ['snake_case_name _a_b ', ['em', 'c']]],
  ['[a **b** http://c](HTTPS://d.e/f)', [['link', 'HTTPS://d.e/f', 'a ', ['strong', 'b'], ' ', 'http://c']]],
  ['[a [b](mailto:c)]', ['[a ', ['link', 'mailto:c', 'b'], ']']],
  ['[[a].ts](/(b)/[a].ts:3) (c)', [['file', '/(b)/[a].ts line 3', '[a].ts'], ' (c)']],
  ['[a](/src/b%20c.ts#L3-L9) [d](javascript:x)', [['file', '/src/b c.ts line 3', 'a'], ' ', '[d](javascript:x)']],
  ['[a](b http://c.d)', ['[a](b ', ['link', 'http://c.d', 'http://c.d'], ')']],
  ['[](http://a) [b]() [c', ['[](', ['link', 'http://a', 'http://a'], ') [b]() [c']],
  [
    '<https://a.b/c>. https://d.e. HTTP://f',
    ['<', ['link', 'https://a.b/c', 'https://a.b/c'], '>. ', ['link', 'https://d.e', 'https://d.e'], '. HTTP://f'],
  ],
  ['(http://a.b/c_(d))', ['(', ['link', 'http://a.b/c_(d)', 'http://a.b/c_(d)'], ')']],
  ['“http://a.b/c?d=e.f”!? http://…', ['“', ['link', 'http://a.b/c?d=e.f', 'http://a.b/c?d=e.f'], '”!? http://…']],
])('the parts of %j', (text, nodes) => expect(short(parseInline(text))).toEqual(nodes));

test('a link that shows its own address is bare', () => {
  const links = parseInline('http://a [http://b](http://b) [b](http://b) [*http://b*](http://b)');
  expect(links.filter((node) => node.type === 'link').map(isBareLink)).toEqual([true, true, false, false]);
});

test.each<[string, Short[]]>([
  ['', []],
  [
    'a\r\n  b\rc\n\nd',
    [
      ['p', 'a\n  b\nc'],
      ['p', 'd'],
    ],
  ],
  ['# a #\n### \n#b\n ## c\n####### d', [['h1', 'a #'], ['h3'], ['p', '#b\n ## c\n####### d']]],
  ['a\n---\n* * *\n- - x', [['p', 'a'], ['rule'], ['rule'], ['ul', [['ul', ['x']]]]]],
  [' ~~~ \na\n', [['code', '', 'a\n']]],
  [
    '```ts title="a b"\n  *a*\n~~~\n```\nb',
    [
      ['code', 'ts', '  *a*\n~~~'],
      ['p', 'b'],
    ],
  ],
  [
    '````md\n```js\na\n```\n`````\nb',
    [
      ['code', 'md', '```js\na\n```'],
      ['p', 'b'],
    ],
  ],
  [
    '```md\n```js\na\n```\n```\nb',
    [
      ['code', 'md', '```js\na\n```'],
      ['p', 'b'],
    ],
  ],
  ['```a b c\nd```', [['p', '``', ['code', 'a b c\nd'], '``']]],
  [
    'a\n- b\n  + *c*\n- \n- - -\n* d\n\n* e',
    [
      ['p', 'a'],
      [
        'ul',
        [
          ['p', 'b'],
          ['ul', [['em', 'c']]],
        ],
        [],
      ],
      ['rule'],
      ['ul', ['d'], ['e']],
    ],
  ],
  [
    '3. a\n4) b\n- c\n1.\n-',
    [
      ['ol', ['3', 'a'], ['4', 'b']],
      ['ul', ['c']],
      ['p', '1.\n-'],
    ],
  ],
  ['1. a\n1. b\n31. c\n02. d', [['ol', ['1', 'a'], ['2', 'b'], ['31', 'c'], ['02', 'd']]]],
  ['- [ ] a\n- [X] b\n- [y] c', [['ul', ['false', 'a'], ['true', 'b'], ['[y] c']]]],
  [
    ' 9. a\n\n    ```sh\n      b\n    c\n    ```\n\n    d\n10. e\n   - f\n     - g\n\n   h\ni',
    [
      [
        'ol',
        ['9', ['p', 'a'], ['code', 'sh', '  b\nc'], ['p', 'd']],
        [
          '10',
          ['p', 'e'],
          [
            'ul',
            [
              ['p', 'f'],
              ['ul', ['g']],
            ],
          ],
          ['p', 'h'],
        ],
      ],
      ['p', 'i'],
    ],
  ],
  [
    '1. a\n   ```\nb\n\n   ```\n2. ```\n   c\n   ```\n3. d',
    [['ol', ['1', ['p', 'a'], ['code', '', 'b\n']], ['2', ['code', '', 'c']], ['3', 'd']]],
  ],
  [
    '- a\n\t- b\n\n\t```make\n\tc:\n\t\td\n\t```',
    [
      [
        'ul',
        [
          ['p', 'a'],
          ['ul', ['b']],
          ['code', 'make', 'c:\n\td'],
        ],
      ],
    ],
  ],
  [
    '> *a\n>b*\n>  > c\nd',
    [
      ['quote', ['em', 'a\nb'], '\n > c'],
      ['p', 'd'],
    ],
  ],
  [
    'x\n| a | `b|c` | d\\|e |\n|:-:|--:|:-|\n| 1 |\n1|2|3|4\n- a|b',
    [
      ['p', 'x'],
      [
        'table',
        ['center', 'right', 'left'],
        [['a'], [['code', 'b|c']], ['d|e']],
        [['1'], [], []],
        [['1'], ['2'], ['3']],
      ],
      ['ul', ['a|b']],
    ],
  ],
  ['|a\n|-', [['table', ['none'], [['a']]]]],
  ['a|b\n-|- -\na|b\n-|-|-', [['p', 'a|b\n-|- -\na|b\n-|-|-']]],
])('the blocks of %j', (text, blocks) => expect(parseMarkdown(text).map(shortBlock)).toEqual(blocks));

test.each([
  ['a|b', ['a', 'b']],
  [' | a || ', ['a', '']],
  ['|', ['']],
  ['`a\\|b` | ` | \\', ['`a|b`', '`', '\\']],
])('the cells of %j', (line, cells) => expect(splitCells(line)).toEqual(cells));

test('plain text leaves the marks out', () => {
  const text = '# *a* [b](http://c)\n---\n```\n```\n- d\n  1. `e`\n- [x] f\n\na|b\n-|-\n1|';
  expect(plainText(text)).toBe('a b\nd\n1. e\n[x] f\na, b\n1, ');
});

test('a text that grows gives the blocks of the whole, and keeps those that stand', () => {
  const text =
    'a\n---x\n- b\n- - -c\n\nd|e\r\n-|-\r\n1|2\n```ts\nf\n```\n> g\n1. h\n\n   ~~~\nh\n   ~~~\n2. - h\n\n3. h\n# i\n***j*** k|\n-|\n\nl';
  const read = markdownReader();
  for (let end = 0; end <= text.length; end++) {
    expect(read(text.slice(0, end))).toEqual(parseMarkdown(text.slice(0, end)));
  }
  const before = read(text);
  const after = read(`${text} m`);
  expect(after[0]).toBe(before[0]);
  expect(after.at(-1)).not.toBe(before.at(-1));
  expect(read('other')).toEqual(parseMarkdown('other'));
});

test('short rows under a very wide head make no more cells than the text is long', () => {
  const text = `${'a|'.repeat(2000)}\n${'-|'.repeat(2000)}\n${'|\n'.repeat(1000)}end|`;
  const [table, rest] = parseMarkdown(text);
  expect(table?.type === 'table' && table.rows.flat().length).toBeLessThan(2 * text.length);
  expect(rest).toMatchObject({ type: 'paragraph', inlines: [{ text: expect.stringMatching(/end\|$/) }] });
});

// Read in quadratic time, each of these takes from seconds to minutes.
test.each([
  '[',
  '[a](',
  '[a](b ',
  '\u001b[31m',
  '*',
  '*a ',
  '__a _',
  ' _a',
  '`|',
  '- ',
  '|\n',
  'a|b\n-|-|\n',
  '```\n',
  '> a\n',
  '[a](/:1',
  '- a\n\n',
  '1. a\n  - b\n    - c\n',
  '- ```\n',
  '```md\n```a\n',
  'http://a...',
  'http://a(',
  '*a  ',
])('200,000 characters of %j are read in no time', (piece) => {
  const text = piece.repeat(200_000 / piece.length);
  const took = processorTime(() => {
    parseMarkdown(text);
    parseMarkdown(`\`\`\`${' '.repeat(200_000)}${text}`);
  });
  expect(took).toBeLessThan(5000);
});
