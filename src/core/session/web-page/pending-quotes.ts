/*
 * Adds quotes to a session's store and edits their comments.
 */
import { store } from '@/core/session/pending/pending-quotes';
import type { Quote } from '@/core/session/pending/quotes';

export const addQuote = (session: string, quote: Omit<Quote, 'id'>) => store.add(session, quote).id;

/**
 * A blank remark takes the comment key away instead of storing an empty string.
 */
export function setQuoteComment(session: string, id: string, remark: string) {
  const comment = remark.trim();
  const commented = ({ comment: _, ...quote }: Quote): Quote => (comment ? { ...quote, comment } : quote);
  store.change(session, (quotes) => quotes.map((quote) => (quote.id === id ? commented(quote) : quote)));
}
