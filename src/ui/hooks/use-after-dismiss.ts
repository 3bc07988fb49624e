import { useEffect, useRef } from 'react';

/**
 * For an action that opens something else: `closeThen(action)` runs it once the sheet, given `onDismissed`, has gone.
 * Give `open` where that follows an answer of the hub: one that came after the sheet had gone is not for its next opening.
 */
export function useAfterDismiss(onClose: () => void, open = false) {
  const waiting = useRef<() => unknown>(null);
  useEffect(() => {
    if (open) waiting.current = null;
  }, [open]);
  return {
    closeThen(action: () => unknown) {
      waiting.current = action;
      onClose();
    },
    onDismissed() {
      const action = waiting.current;
      waiting.current = null;
      action?.();
    },
  };
}
