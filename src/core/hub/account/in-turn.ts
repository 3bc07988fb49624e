let last: Promise<unknown> = Promise.resolve();

/**
 * Runs an account operation after those that were asked for before it. Each one reads and writes the same few entries of
 * the secure store: two at a time lose an account.
 */
export function inTurn<Result>(operation: () => Promise<Result>): Promise<Result> {
  const result = last.then(operation);
  last = result.catch(() => {});
  return result;
}
