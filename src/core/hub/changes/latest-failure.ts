export interface CallState {
  isPending: boolean;
  error: Error | null;
  /** When the call was last sent; 0 before. */
  submittedAt: number;
}

const NOT_SENT: CallState = { isPending: false, error: null, submittedAt: 0 };

/** Why the last of several changes failed, for a screen with one notice for all of them. A later success ends that. */
export function latestFailure(...changes: CallState[]): Error | null {
  const settled = changes.filter(({ isPending }) => !isPending);
  return settled.reduce((last, change) => (change.submittedAt > last.submittedAt ? change : last), NOT_SENT).error;
}
