import { useEffect, useState } from 'react';

/** The value once it has stayed the same for `delay` ms, such as a search text while someone types. */
export function useDebounced<Value>(value: Value, delay: number): Value {
  const [held, setHeld] = useState(value);
  useEffect(() => {
    const timer = setTimeout(() => setHeld(() => value), delay);
    return () => clearTimeout(timer);
  }, [value, delay]);
  return held;
}
