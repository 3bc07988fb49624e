// Quotes that wait for the next message of their session.
import { isRecord } from '@/lib/wire-data';

import { pendingStore } from './pending-store';
import type { Quote } from './quotes';

export const store = pendingStore<Quote>('quotes', (stored) => {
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

/** Puts the quotes of a message that was taken back into the store. */
export function restoreQuotes(session: string, quotes: Omit<Quote, 'id'>[]) {
  for (const quote of quotes) store.add(session, quote);
}

/**
 * Sends a message with the quotes that wait for it, or with the given ones. Then the waiting ones stay where they are.
 */
export const sendWithQuotes = <Answer>(
  session: string,
  quotes: Quote[] | undefined,
  send: (quotes: Quote[]) => Promise<Answer>,
): Promise<Answer> => (quotes ? send(quotes) : store.sendWith(session, send));
