import { useEffect, useState } from 'react';

/** The value once it has stayed the same for `delay` ms, such as a search text while someone types. */
export function useDebounced<Value>(value: Value, delay: number, first = value): Value {
  const [held, setHeld] = useState(first);
  useEffect(() => {
    const timer = setTimeout(() => setHeld(() => value), delay);
    return () => clearTimeout(timer);
  }, [value, delay]);
  return held;
}
