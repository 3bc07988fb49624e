/*
 * Checks which words of a plain text become links, that the parts put together still give the
 * whole text, and that neither their number nor the time to find them runs away on long input.
 */
import { processorTime } from 'local-hub/testing/clock';

import { findAddresses } from './find-addresses';
import { inlinesText } from './plain-text';

const linksIn = (text: string) => findAddresses(text).flatMap((part) => (part.type === 'link' ? part.href : []));

// Each row holds a text and then the targets expected from it, in order; the last row has none.
// The "_" behind "/d" is dropped as another one stands before that address, while "/b_" keeps its
// own.
test.each([
  ['See <https://a.test/b?c=d&e#f>, “http://a.test”.', 'https://a.test/b?c=d&e#f', 'http://a.test'],
  ['(https://a.test/b_(c)) Https://a.test:80!', 'https://a.test/b_(c)', 'Https://a.test:80'],
  ['-www.a.test, Www.a.test/b.', 'https://www.a.test', 'https://Www.a.test/b'],
  [
    'https://a.test/b_, https://a.test/c__. _https://a.test/d_',
    'https://a.test/b_',
    'https://a.test/c__',
    'https://a.test/d',
  ],
  ['WWW.A.TEST | HTTP://A.TEST', 'https://WWW.A.TEST', 'HTTP://A.TEST'],
  ['Ada <ada.b+c@d-e.test>, mailto:ada@a.test.', 'mailto:ada.b+c@d-e.test', 'mailto:ada@a.test'],
  [
    'At meet.a.test/ab-cd?e or müller.de, not a.co.uk.',
    'https://meet.a.test/ab-cd?e',
    'https://müller.de',
    'https://a.co.uk',
  ],
  ['README.md src/a.com/b main.dev.ts e.g. 12.30/14.00 and/or ok.Thanks @a.com a@b https://… www.'],
])('the addresses in %j', (text, ...addresses) => {
  expect(linksIn(text)).toEqual(addresses);
});

test('no word is lost', () => {
  const text = ' a https://b.test. ada@c.test\n\n';
  const words = findAddresses(text).map((part) => (part.type === 'link' ? part.children : part));
  expect(words.flat().map((part) => 'text' in part && part.text)).toEqual([
    ' a ',
    'https://b.test',
    '. ',
    'ada@c.test',
    '\n\n',
  ]);
});

test('of thousands of addresses, the last ones stay words', () => {
  // Without a limit this would give 10,000 parts. The first address adds one part and each later
  // one two, so the search stops at 1,501, and the remaining words follow as one more.
  const text = 'ada@c.test '.repeat(5000);
  const parts = findAddresses(text);
  expect(parts.length).toBeLessThan(2000);
  expect(inlinesText(parts)).toBe(text);
});

// Read in quadratic time, each of these takes from seconds to minutes.
test.each([
  'a',
  'a.',
  'a-',
  '-a',
  '--a',
  'a@',
  'a@a.',
  'a.aa/',
  'www.',
  'www.a(',
  'http://a(',
  'a.com',
  '(',
  '+a',
  ' -',
])('200,000 characters of %j are read in no time', (piece) => {
  // Where the length of a piece doesn't divide 200,000, `repeat` drops the fraction and the text
  // is a few letters shorter.
  expect(processorTime(() => findAddresses(piece.repeat(200_000 / piece.length)))).toBeLessThan(1000);
});
