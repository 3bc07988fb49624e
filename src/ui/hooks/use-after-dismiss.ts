import { useRef } from 'react';

/**
 * For an action in a sheet that opens something else. `closeThen(action)` runs the action when the sheet has gone. The
 * sheet needs `onDismissed`.
 */
export function useAfterDismiss(onClose: () => void) {
  const waiting = useRef<() => unknown>(null);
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
