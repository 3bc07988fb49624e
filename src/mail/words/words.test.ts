/*
 * Checks that typed addresses are read, written and read back without loss, and that names and
 * dates are shown as short as they can be.
 */
import { formatAddresses, parseAddresses, senderName } from './addresses';
import { mailListDate, mailLongDate } from './mail-words';

const address = 'ann@x.dev';

// Without a semicolon the comma separates, so "Lee" is left over as invalid. In the last row the
// quote is never closed and holds the whole line together as one piece.
test.each([
  ['Ann Lee <ann@x.dev>; ann@x.dev,', [{ name: 'Ann Lee', address }, { address }], []],
  ['"Lee, Ann"  < ann@x.dev >', [{ name: 'Lee, Ann', address }], []],
  ['<ann@x.dev>', [{ address }], []],
  [
    'Lee, Ann <ann@x.dev>; Moor, Ben, Dr. <ann@x.dev>; ann@x.dev, Cy <ann@x.dev>',
    [{ name: 'Lee, Ann', address }, { name: 'Moor, Ben, Dr.', address }, { address }, { name: 'Cy', address }],
    [],
  ],
  ['Lee, Ann <ann@x.dev>', [{ name: 'Ann', address }], ['Lee']],
  [
    'ann@x, a@b@x.dev, Ann <ann@.dev>, ann@x., a n@x.dev',
    [],
    ['ann@x', 'a@b@x.dev', 'Ann <ann@.dev>', 'ann@x.', 'a n@x.dev'],
  ],
  ['"Lee, ann@x.dev', [], ['"Lee, ann@x.dev']],
])('reads %j', (text, addresses, invalid) => {
  expect(parseAddresses(text)).toEqual({ addresses, invalid });
});

test.each([
  ['Lee; Ann', 'Lee; Ann'],
  ['Ann "Bee" Lee', 'Ann Bee Lee'],
  ['ann@x.dev <ann@x.dev>', 'ann@x.dev ann@x.dev'],
  ['<>', undefined],
])('the name %j reads back as %j', (name, back) => {
  // The second address shows whether a name runs over into what follows it.
  const line = formatAddresses([{ name, address }, { address }]);
  // `toEqual` takes an undefined name for a missing one, as with "<>", of which nothing is left.
  expect(parseAddresses(line)).toEqual({ addresses: [{ name: back, address }, { address }], invalid: [] });
});

test('a sender without a name goes by the start of the address', () => {
  expect([{ name: ' ', address }, { address: '@x.dev' }].map(senderName)).toEqual(['ann', '@x.dev']);
});

test('a date says as much as it must', () => {
  // Times without a zone are read as local, so this holds wherever the test runs. 23:59 is less
  // than a day before `now`, yet it is shown as a day.
  const now = new Date('2025-03-05T18:00');
  const dates = ['2025-03-05T00:05', '2025-03-04T23:59', '2024-03-05T12:00', 'soon'];
  expect(dates.map((when) => mailListDate(when, now))).toEqual(['00:05', '4 Mar', '5 Mar 2024', 'soon']);
  expect(mailLongDate('2024-03-05T14:05')).toBe('Tue 5 Mar 2024, 14:05');
});
