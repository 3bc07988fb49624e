import { act, renderHook } from '@testing-library/react-native';

import { readQuotes, removeQuote, restoreQuotes, sendWithQuotes, takeQuotes, useQuotes } from './pending-quotes';
import { addQuote, setQuoteComment } from '@/core/session/web-page/pending-quotes';
import { findQuote, quoteSelector } from '@/core/session/web-page/quote-anchor';
import type { Quote } from './quotes';
import { quotesOf, wireQuote } from './quotes';
import { quoteLabel } from '@/core/session/web-page/quotes';
import { giveWebStorage } from '@/platform/test-storage';

const quote = { text: 'b', fromSeq: 3, start: 2, end: 3, prefix: 'a ', suffix: '' };
const textsOf = (session: string) => readQuotes(session).map(({ text }) => text);

describe('quotes that wait for a message', () => {
  test('go with it, stay when it fails, and are not taken twice', async () => {
    addQuote('s1', quote);
    await expect(sendWithQuotes('s1', undefined, () => Promise.reject(new Error('offline')))).rejects.toThrow(
      'offline',
    );
    expect(textsOf('s1')).toEqual(['b']);

    let arrive = () => {};
    const sending = sendWithQuotes('s1', undefined, async (quotes) => {
      await new Promise<void>((resolve) => (arrive = resolve));
      return quotes.length;
    });
    addQuote('s1', { ...quote, text: 'later' });
    expect(takeQuotes('s1').map(({ text }) => text)).toEqual(['later']);
    expect(await sendWithQuotes('s1', undefined, async (quotes) => quotes.length)).toBe(0);
    addQuote('s1', { ...quote, text: 'last' });
    arrive();
    expect(await sending).toBe(1);
    expect(textsOf('s1')).toEqual(['last']);
  });

  test('stay behind when the message has quotes of its own', async () => {
    addQuote('s2', quote);
    expect(await sendWithQuotes('s2', [], async (quotes) => quotes)).toEqual([]);
    expect(textsOf('s2')).toEqual(['b']);
  });

  test('are the same list until they change', () => {
    const before = readQuotes('s3');
    addQuote('other', quote);
    restoreQuotes('s3', []);
    expect(readQuotes('s3')).toBe(before);
    const id = addQuote('s3', quote);
    setQuoteComment('s3', id, ' why? ');
    expect(readQuotes('s3')).toEqual([{ ...quote, id, comment: 'why?' }]);
    setQuoteComment('s3', id, '  ');
    expect(readQuotes('s3')).toStrictEqual([{ ...quote, id }]);
  });

  test('draw again only what shows their own session', () => {
    const draw = jest.fn(() => useQuotes('s6'));
    const { result } = renderHook(draw);
    act(() => restoreQuotes('other', [quote]));
    expect(draw).toHaveBeenCalledTimes(1);
    act(() => restoreQuotes('s6', [quote, { ...quote, text: 'c' }]));
    act(() => removeQuote('s6', result.current[0]?.id ?? ''));
    expect(result.current).toMatchObject([{ text: 'c' }]);
  });

  test('are read back from web storage, without what is damaged', () => {
    const kept = { ...quote, id: 'q' };
    const items = giveWebStorage([
      ['orvane.quotes.s4', JSON.stringify([kept, { ...kept, start: '2' }, 7])],
      ['orvane.quotes.s5', '{'],
    ]);
    expect([readQuotes('s4'), readQuotes('s5')]).toEqual([[kept], []]);
    takeQuotes('s4');
    addQuote('s5', quote);
    expect([...items.keys()]).toEqual(['orvane.quotes.s5']);
  });
});

test('quotes travel in a message and are read back from the log', () => {
  const { text, start, end, prefix, suffix } = quote;
  const sent = wireQuote({ ...quote, comment: '' });
  expect(sent).toEqual({ text, from_seq: 3, start, end, prefix, suffix });
  expect(quotesOf({ quotes: [sent, { text: 'b' }, null] })).toEqual([quote]);
  expect(quotesOf({ quotes: 'b' })).toEqual([]);
});

test.each([
  ['a remark', { text: 'x', comment: ' one\n two ' }, 'one two'],
  ['a blank remark', { text: 'x', comment: ' ' }, 'x'],
  ['a long text', { text: 'x'.repeat(70) }, `${'x'.repeat(64)}…`],
  ['a character on the edge', { text: `${'x'.repeat(63)}😀y` }, `${'x'.repeat(63)}…`],
])('the label of %s', (_name, from, label) => expect(quoteLabel(from)).toBe(label));

describe('the place of a quote', () => {
  const anchor = (raw: string, start: number, end: number) => quoteSelector(raw, start, end) as Quote;

  test('counts a run of white space as one space', () => {
    expect(anchor('a  b', 3, 4)).toEqual({ text: 'b', start: 2, end: 3, prefix: 'a ', suffix: '' });
    expect(anchor('a \n b c', 2, 5)).toMatchObject({ start: 1, end: 3, prefix: 'a', suffix: ' c' });
    expect(quoteSelector('a  b', 1, 3)).toBeNull();
  });

  test('has context that cuts no character', () => {
    const raw = `😀${'x'.repeat(31)}b${'y'.repeat(31)}😀`;
    expect(anchor(raw, 33, 34)).toMatchObject({ prefix: 'x'.repeat(31), suffix: 'y'.repeat(31) });
  });

  test.each([
    ['where it was', 'one two  one', 'one two one', [8, 11]],
    ['moved', 'one two  one', 'so: one two\tone', [12, 15]],
    ['alone in a changed entry', 'one two', 'and two more', [4, 7]],
    ['twice in a changed entry', 'one two', 'two or two', null],
  ])('is found again: %s', (_name, before, after, range) => {
    const start = before.lastIndexOf(' ') + 1;
    const found = findQuote(after, anchor(before, start, before.length));
    expect(found && [found.start, found.end]).toEqual(range);
  });
});
