import { useState } from 'react';

export interface KeptValue<Value> {
  /** The last value that was there. */
  value: Value | null;
  /** How often a value has come. It serves as the key of a form that starts afresh each time. */
  opening: number;
  /** Whether there is a value now. */
  open: boolean;
}

/**
 * Keeps what a sheet shows until it has slid away, although the screen has already cleared it. `value` must stay the
 * same object for as long as it means the same.
 */
export function useKept<Value>(value: Value | null | undefined): KeptValue<Value> {
  const [kept, setKept] = useState<KeptValue<Value>>({ value: null, opening: 0, open: false });
  const next = keep(kept, value);
  if (next !== kept) setKept(next);
  return next;
}

export function keep<Value>(kept: KeptValue<Value>, value: Value | null | undefined): KeptValue<Value> {
  if (value === null || value === undefined) return kept.open ? { ...kept, open: false } : kept;
  if (kept.open) return Object.is(kept.value, value) ? kept : { ...kept, value };
  return { value, opening: kept.opening + 1, open: true };
}
