import { useState } from 'react';

/**
 * A state that is set to what a link asks for, whenever that gets another value. When it loses its value, the state stays:
 * nothing closes. `asked` must be the same object for as long as it means the same.
 */
export function useLinkedState<Value>(asked: Value) {
  const [value, setValue] = useState(asked);
  const [lastAsked, setLastAsked] = useState(asked);
  if (asked !== lastAsked) {
    setLastAsked(asked);
    if (asked) setValue(asked);
  }
  return [value, setValue] as const;
}
