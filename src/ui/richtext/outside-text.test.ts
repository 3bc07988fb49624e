import { processorTime } from 'local-hub/testing/clock';

import { outsideText } from './outside-text';

const README = 'my docs/README.md';

test.each([
  ['<h2>\n  <img alt="">\n  Name</h2><p>\n  a', '## Name\n\n\na'],
  ['<p>a</p><h2>b</h2><table><tr><td>c</td><td>d</td></tr><tr><td>e</td></tr></table>', ' a\n\n## b \n  c  d \n  e   '],
  ['a <ul><li>b</li><li><p>c</p></li></ul><p>d</p><p>e</p>\n|<li>f|', 'a \n- b\n-  c  \n\n d\n\n e\n|- f|'],
  ['# <p>a</p>\n> b<p>c</p>\n- [x] <p>d</p>\n- e\n  <p>f</p>', '#  a\n> b c\n- [x]  d\n- e\n\n\n   f '],
  ['<ul>\n  <li class="a"><p>b</p></li>\n  <li>c</li>\n</ul>', '\n\n-  b \n\n- c\n '],
  ['<ul>\n  <li>a</li>\n</ul>\n  <p>b</p>', '\n\n- a\n\n\n\n b '],
  ['- a <ul><li>b</li><li>c</li></ul>\n- d', '- a \n- b\n- c \n- d'],
  ['# <h1 align="center">a</h1>\n## <h2>\n  b</h2>', '# a\n## b '],
  ['<td>a`</td><td>b<sup>2</sup></td>\n\n`c`', ' a`  b2\n\n`c`'],
  ['<!-- Thanks!\n\n```js\n-->\n```\n-->a <b>b</b> c<br/>d 1 < 2 > 0', 'a b c  \nd 1 < 2 > 0'],
  ['`<b>` ``a`b`` ``<!--``\n```html\n<b>&amp;</b>\n```', '`<b>` `aˋb` `<!--`\n```html\n<b>&amp;</b>\n```'],
  [
    '<h1 align="center">\n  <a href="https://a.b"><img src="c" alt="Logo"></a> Name\n</h1>',
    '# [Logo](https://a.b) Name\n ',
  ],
  ['![a](b.png "c") [![CI](d)](https://e.f) ![g][h]', 'a [CI](https://e.f) g'],
  [
    '![a](https://b) ![](https://c) [![](https://d)](https://e) <img src="https://f?a=b&amp;c" alt=\'g\'> ![][h]\n\n[h]: https://i',
    '[a](https://b) [Picture](https://c) [Picture](https://e) [g](https://f?a=b&c) [Picture](https://i)\n\n',
  ],
  ['[a `b`](http://c "d") [e](<http://f>) <http://g>', '[a `b`](http://c) [e](http://f) http://g'],
  [
    '[a][B c] [b\nC][] [b c] [d] [e][f]\n\n[b c]: http://g/(h) "i"',
    '[a](http://g/%28h%29) [b C](http://g/%28h%29) [b c](http://g/%28h%29) [d] [e][f]\n\n',
  ],
  ['[a](javascript:b) [c](//d.e) [f](#Usage)', 'a [c](https://d.e) [f](/#usage)'],
  ['a\n===\nb\n---\n- c\n---\nd&nbsp;\\_e\\_ &f;', '# a\n## b\n- c\n---\nd _e_ &f;'],
  ['a\n\n    b\n\n    <c>\n\nd\n- e\n\n    f', 'a\n\n```\nb\n\n<c>\n```\n\nd\n- e\n\n    f'],
])('%j from outside', (text, own) => expect(outsideText(text)).toBe(own));

test.each([
  [
    '[a](b.md) [c](./d/../e.ts#L7) [f](../LICENSE) [g](/h) [i](../../../j)',
    '[a](/my%20docs/b.md) [c](/my%20docs/e.ts#L7) [f](/LICENSE) [g](/h) [i](/j)',
  ],
  ['a\nb  \nc\n- d\n  e\n\nf\n|g|\n|-|\nh', 'a b\nc\n- d e\n\nf\n|g|\n|-|\nh'],
  ['---\na: b\n---\nc\n```\nd\ne\n```', '```yaml\na: b\n```\nc\n```\nd\ne\n```'],
])('%j in a file', (text, own) => expect(outsideText(text, README)).toBe(own));

function readInNoTime(text: string) {
  const took = processorTime(() => void outsideText(text, README));
  expect(took).toBeLessThan(5000);
}

// Read in quadratic time, each of these takes from seconds to minutes.
test.each([
  '<!--',
  '<a ',
  '<a href="',
  '![',
  '[![a](b) ',
  '[a](',
  '[a](b ',
  '[a][',
  '[a]: ',
  '&a',
  '\\',
  '`',
  '``a',
  '- ```\n',
  '    a\n\n',
  'a\n',
  ' ',
  '---\n',
  '<a>[b',
  '<li>',
])('200,000 characters of %j are read in no time', (piece) => readInNoTime(piece.repeat(200_000 / piece.length)));

test.each([
  ['', '<li>', '|'],
  ['', '\u2028', '|'],
  ['[a]:', ' ', '<'],
  ['[a](', ' ', 'b c'],
])('%j, 200,000 characters of %j and %j are read in no time', (before, piece, after) =>
  readInNoTime(before + piece.repeat(200_000 / piece.length) + after),
);

test.each(['b'.repeat(30_000), `\`${'b'.repeat(30_000)}\``])(
  'a short name cannot multiply a long address',
  (address) => {
    const text = `${'[a] '.repeat(10_000)}\n\n[a]: http://${address}`;
    expect(outsideText(text).length).toBeLessThan(4 * text.length);
  },
);
