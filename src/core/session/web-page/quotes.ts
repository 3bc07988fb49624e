import type { Quote } from '@/core/session/pending/quotes';

import { wholeEnd } from './quote-anchor';

/** The longest text of a quote. Whoever makes one keeps to it. */
export const MAX_QUOTE_TEXT = 8000;

const LABEL_MAX = 64;

export function quoteLabel({ text, comment }: Pick<Quote, 'text' | 'comment'>): string {
  const label = (comment?.trim() || text).replace(/\s+/g, ' ');
  return label.length > LABEL_MAX ? `${label.slice(0, wholeEnd(label, LABEL_MAX))}…` : label;
}
