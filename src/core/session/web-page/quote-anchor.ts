import type { QuoteAnchor } from '@/core/session/pending/quotes';

const CONTEXT = 32;

const isSpace = (char: string | undefined) => char !== undefined && /\s/.test(char);
const evenSpaced = (text: string) => text.replace(/\s+/g, ' ');

/** Whether a cut at this place would go through a character of two units. */
const cutsCharacter = (text: string, at: number) => /[\ud800-\udbff]/.test(text.charAt(at - 1));

/** The last place up to `end` at which a text can be cut. */
export const wholeEnd = (text: string, end: number) => (cutsCharacter(text, end) ? end - 1 : end);

/** The anchor of a selection in the raw text of an entry; null when it selects nothing that can be seen. */
export function quoteSelector(raw: string, selectionStart: number, selectionEnd: number): QuoteAnchor | null {
  const text = raw.slice(selectionStart, selectionEnd);
  if (text.trim() === '') return null;
  const even = evenSpaced(raw);
  const inSpaces = isSpace(raw[selectionStart - 1]) && isSpace(raw[selectionStart]);
  const start = evenSpaced(raw.slice(0, selectionStart)).length - (inSpaces ? 1 : 0);
  const end = evenSpaced(raw.slice(0, selectionEnd)).length;
  const from = Math.max(0, start - CONTEXT);
  return {
    text,
    start,
    end,
    prefix: even.slice(cutsCharacter(even, from) ? from + 1 : from, start),
    suffix: even.slice(end, wholeEnd(even, Math.min(even.length, end + CONTEXT))),
  };
}

/** The range of a quote in the raw text of its entry: where it stood, else where it stands now. */
export function findQuote(raw: string, quote: QuoteAnchor): { start: number; end: number } | null {
  const { text, rawAt } = evenSpacedWithPlaces(raw);
  const sought = evenSpaced(quote.text);
  if (sought.trim() === '') return null;

  const fits = (at: number) =>
    text.startsWith(sought, at) &&
    text.slice(Math.max(0, at - quote.prefix.length), at) === quote.prefix &&
    text.slice(at + sought.length, at + sought.length + quote.suffix.length) === quote.suffix;
  const range = (at: number) => ({ start: rawAt[at] ?? 0, end: (rawAt[at + sought.length - 1] ?? 0) + 1 });

  if (quote.end - quote.start === sought.length && fits(quote.start)) return range(quote.start);
  const places: number[] = [];
  for (let at = text.indexOf(sought); at >= 0; at = text.indexOf(sought, at + 1)) places.push(at);
  const place = places.find(fits) ?? (places.length === 1 ? places[0] : undefined);
  return place === undefined ? null : range(place);
}

function evenSpacedWithPlaces(raw: string) {
  let text = '';
  /** The place in the raw text of each unit. */
  const rawAt: number[] = [];
  for (let at = 0; at < raw.length; at++) {
    const space = isSpace(raw[at]);
    if (space && isSpace(raw[at - 1])) continue;
    text += space ? ' ' : raw.charAt(at);
    rawAt.push(at);
  }
  return { text, rawAt };
}
