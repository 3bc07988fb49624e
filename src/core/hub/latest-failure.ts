export interface CallState {
  isPending: boolean;
  error: Error | null;
  /** When the call was last sent; 0 before. */
  submittedAt: number;
}

const NOT_SENT: CallState = { isPending: false, error: null, submittedAt: 0 };

/** For several changes with one notice: why the last one failed. Once a later one has succeeded, nothing is told. */
export function latestFailure(...changes: CallState[]): Error | null {
  const settled = changes.filter(({ isPending }) => !isPending);
  return settled.reduce((last, change) => (change.submittedAt > last.submittedAt ? change : last), NOT_SENT).error;
}
