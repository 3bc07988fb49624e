import { useState } from 'react';

/**
 * A field that follows its value until the person has changed it: a live update never takes their words away. Once the
 * value has caught up with what they wrote, it is followed again.
 */
export function useFollowedValue<Value>(value: Value) {
  const [own, setOwn] = useState<{ value: Value }>();
  if (own && Object.is(own.value, value)) setOwn(undefined);
  const change = (next: Value) => setOwn({ value: next });
  return [own ? own.value : value, change] as const;
}
