// Stretches of a session's log that a person quotes in the next message.
import type { WireRecord } from '@/lib/wire-data';
import { isRecord, listOf, numbersOf, textOf, textsOf } from '@/lib/wire-data';

/**
 * Where a quote stands in its log entry, so that it can be found again after white space or the entry itself changed.
 * Positions are counted in the entry's text with every run of white space taken as one space.
 */
export interface QuoteAnchor {
  /** The text as the person selected it. */
  text: string;
  start: number;
  end: number;
  /** The words right before and right after the quote. */
  prefix: string;
  suffix: string;
}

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
    ...numbersOf(value, 'start', 'end'),
    ...textsOf(value, 'prefix', 'suffix'),
    ...(comment && { comment }),
  };
}

/** The quotes that a logged message carried. */
export const quotesOf = (data: WireRecord) => listOf(data.quotes).flatMap((quote) => fromWire(quote) ?? []);
