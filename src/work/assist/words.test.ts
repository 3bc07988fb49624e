/*
 * Pins the wording of the usage line and the left-off line, and the text and name of a
 * conversation with files.
 */
import { assistName, withFileTokens } from './message-text';
import { leftOffLine, usageLine } from './words';

// 9999 tokens keep a decimal as 10.0k, while 10 500 read 11k. An undefined cost drops the price.
test.each([
  [999, 0, '999 tokens'],
  [1150, 0.004, '1.2k tokens · under $0.01 at list price'],
  [9999, 0.125, '10.0k tokens · about $0.13 at list price'],
  [10_500, undefined, '11k tokens'],
])('%i tokens for $%s read "%s"', (tokens, cost_usd, words) => {
  expect(usageLine({ tokens, cost_usd }, 'claude')).toBe(`Claude · ${words} · used from your own login`);
});

// `a` keeps `Large.` and loses `Odd.`; `b` shares that reason, so it is printed once.
test('each file that was left off is named once, with its first reason', () => {
  const off = (name: string, why: string) => ({ key: '', files_left_off: [{ name, why }] });
  expect(leftOffLine([off('a', 'Large.'), off('a', 'Odd.'), off('b', 'Large.')])).toBe(
    'Left off the issue: a, b. Large.',
  );
  expect(leftOffLine([{ key: '' }])).toBe('');
});

// A file that the words already name gets no second token.
test.each([
  ['', '[📎 a] [📎 b]', 'a conversation'],
  ['See [📎 b]\nand more', 'See [📎 b]\nand more\n\n[📎 a]', 'See'],
  ['x'.repeat(61), `${'x'.repeat(61)}\n\n[📎 a] [📎 b]`, 'x'.repeat(60)],
])('the words %j with two files', (words, text, name) => {
  expect(withFileTokens(words, ['a', 'b'])).toBe(text);
  expect(assistName({ messages: [{ seq: 1, role: 'person', text }] })).toBe(name);
});
