// Where a quote stands in its log entry, so that it can be found again after white space or the entry itself changed.

/** Positions are counted in the entry's text with every run of white space taken as one space. */
export interface QuoteAnchor {
  /** The text as the person selected it. */
  text: string;
  start: number;
  end: number;
  /** The words right before and right after the quote. */
  prefix: string;
  suffix: string;
}
