import { useRef, useState } from 'react';

import { heldPress } from '@/ui/components/keys/tap-shield';

/**
 * An action that cannot start again until it has settled. The guard is set in the press itself: `isPending` comes only
 * with the next drawing, too late for a double tap. A quick action is over before the second tap, which is held all the same:
 * it would undo the first, or do it twice. The action tells its own failure (a mutation keeps it in `error`).
 *
 *   const [merge, merging] = useOnce(() => mergePull.mutateAsync(method));
 */
export function useOnce<Args extends unknown[]>(action: (...args: Args) => unknown) {
  const running = useRef(false);
  const [busy, setBusy] = useState(false);

  async function run(...args: Args) {
    if (running.current) return;
    const release = heldPress();
    running.current = true;
    setBusy(true);
    await Promise.allSettled([new Promise((resolve) => resolve(action(...args)))]);
    running.current = false;
    setBusy(false);
    release();
  }

  return [run, busy] as const;
}
