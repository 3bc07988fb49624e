import { useRef } from 'react';

/** For an action that opens something else: `closeThen(action)` runs it once the sheet, given `onDismissed`, has gone. */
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
