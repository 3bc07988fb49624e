import { useEffect, useState } from 'react';

/** Follows `value` once that has stood still for `ms`, so that a search asks the hub when the person pauses. */
export function useDebounced<Value>(value: Value, ms: number) {
  const [settled, setSettled] = useState(value);
  useEffect(() => {
    const timer = setTimeout(() => setSettled(() => value), ms);
    return () => clearTimeout(timer);
  }, [value, ms]);
  return settled;
}
