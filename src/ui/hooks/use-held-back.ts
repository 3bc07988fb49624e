import { useReducer, useState } from 'react';

import { useLook } from './use-on-screen';

/**
 * Holds back an answer that would push a list down while somebody looks at it. If the value is not `known` yet when the
 * page is `shown`, it stays as it was then, until the page is next opened or pulled. Any other value is passed on as it
 * is.
 */
export function useHeldBack<Value>(value: Value, isKnown?: boolean, shown = true): Value {
  const known = isKnown ?? value !== undefined;
  const [looks, lookAgain] = useReducer((count: number) => count + 1, 0);
  const look = shown && looks;
  const [held, hold] = useState({ look, value, known });
  if (held.look !== look) hold({ look, value, known });
  const waits = shown && !held.known;
  useLook(() => waits && lookAgain());
  return waits ? held.value : value;
}
