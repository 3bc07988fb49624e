import { useEffect, useState } from 'react';

import { useFocused } from './use-on-screen';

const LONGEST_WAIT_MS = 1500;

/**
 * For a list whose order, or what stands above it, comes by reads of their own: true once `others` have answered or
 * failed. Rows that show earlier would move from under the finger. The list, once it is there, waits for a moment at most:
 * one in which somebody looks, as a covered screen reads nothing. Whenever `missing` has changed, the number of answers that
 * are still to come, it waits for another moment. What comes later still is for `useHeldBack`.
 */
export function useSettled(others: boolean, list: boolean, missing?: number): boolean {
  const [settled, setSettled] = useState(others && list);
  if (!settled && others && list) setSettled(true);
  // All of it is read anew, as for another account.
  if (settled && !others && !list) setSettled(false);

  const focused = useFocused();
  useEffect(() => {
    if (settled || !list || !focused) return undefined;
    const timer = setTimeout(() => setSettled(true), LONGEST_WAIT_MS);
    return () => clearTimeout(timer);
  }, [settled, list, focused, missing]);
  return settled;
}
