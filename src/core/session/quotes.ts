// Stretches of a session's log that a person quotes in the next message.
import type { QuoteAnchor } from './quote-anchor';
import { wholeEnd } from './quote-anchor';
import { pendingStore } from './pending-store';
import type { WireRecord } from './wire-data';
import { isRecord, listOf, numberOf, textOf } from './wire-data';

const LABEL_MAX = 64;

export interface Quote extends QuoteAnchor {
  id: string;
  /** The number of the log entry. */
  fromSeq: number;
  /** The person's remark, when there is one. */
  comment?: string;
}

/** A quote inside a message. */
export interface WireQuote extends QuoteAnchor {
  from_seq: number;
  comment?: string;
}

const store = pendingStore<Quote>('quotes', (stored) => {
  if (!isRecord(stored)) return undefined;
  const { id, text, fromSeq, start, end, prefix, suffix, comment } = stored;
  const texts = [id, text, prefix, suffix, comment ?? ''].every((value) => typeof value === 'string');
  const numbers = [fromSeq, start, end].every((value) => typeof value === 'number');
  return texts && numbers ? (stored as unknown as Quote) : undefined;
});

export const readQuotes = store.itemsOf;
export const useQuotes = store.useItems;
export const removeQuote = store.remove;
/** Moves the waiting quotes out of the store, into a message that is queued. */
export const takeQuotes = store.take;

export const addQuote = (session: string, quote: Omit<Quote, 'id'>) => store.add(session, quote).id;

export const setQuoteComment = (session: string, id: string, remark: string) =>
  store.change(session, (quotes) =>
    quotes.map((quote) => (quote.id === id ? { ...quote, comment: remark.trim() || undefined } : quote)),
  );

/** Puts the quotes of a message that was taken back into the store. */
export function restoreQuotes(session: string, quotes: Omit<Quote, 'id'>[]) {
  for (const quote of quotes) store.add(session, quote);
}

/** A message with the quotes that wait for it, or with the given ones, which leaves the waiting ones alone. */
export const sendWithQuotes = <Answer>(
  session: string,
  quotes: Quote[] | undefined,
  send: (quotes: Quote[]) => Promise<Answer>,
): Promise<Answer> => (quotes ? send(quotes) : store.sendWith(session, send));

export const wireQuote = ({ text, fromSeq, start, end, prefix, suffix, comment }: Omit<Quote, 'id'>): WireQuote => ({
  text,
  from_seq: fromSeq,
  start,
  end,
  prefix,
  suffix,
  ...(comment && { comment }),
});

export function fromWire(value: unknown): Omit<Quote, 'id'> | undefined {
  if (!isRecord(value) || typeof value.text !== 'string' || typeof value.from_seq !== 'number') return undefined;
  const comment = textOf(value.comment);
  return {
    text: value.text,
    fromSeq: value.from_seq,
    start: numberOf(value.start),
    end: numberOf(value.end),
    prefix: textOf(value.prefix),
    suffix: textOf(value.suffix),
    ...(comment && { comment }),
  };
}

/** The quotes that a logged message carried. */
export const quotesOf = (data: WireRecord) => listOf(data.quotes).flatMap((quote) => fromWire(quote) ?? []);

export function quoteLabel({ text, comment }: Pick<Quote, 'text' | 'comment'>): string {
  const label = (comment?.trim() || text).replace(/\s+/g, ' ');
  return label.length > LABEL_MAX ? `${label.slice(0, wholeEnd(label, LABEL_MAX))}…` : label;
}
