/**
 * Uses the singular for exactly 1; 0 gives "Quotes 0 parts of replies".
 */
export const quotesLine = (count: number) =>
  count === 1 ? 'Quotes 1 part of a reply' : `Quotes ${count} parts of replies`;
