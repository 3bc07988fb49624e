import { useState } from 'react';

/**
 * The value of a field, which follows `value` until the person has changed it. So a live update never takes their words
 * away. When `value` has become what they wrote, it is followed again.
 */
export function useFollowedValue<Value>(value: Value) {
  const [own, setOwn] = useState<{ value: Value }>();
  if (own && Object.is(own.value, value)) setOwn(undefined);
  const change = (next: Value) => setOwn({ value: next });
  return [own ? own.value : value, change] as const;
}
