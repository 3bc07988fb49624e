// Where a quote stands in its log entry, so that it can be found again after white space or the entry itself changed.

/** Positions count in the entry's text with every run of white space as one space. */
export interface QuoteAnchor {
  /** As it was selected. */
  text: string;
  start: number;
  end: number;
  /** What stands right before and after. */
  prefix: string;
  suffix: string;
}
