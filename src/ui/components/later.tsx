import type { ReactNode } from 'react';
import { useDeferredValue } from 'react';

/** Left out of the first drawing, and drawn when nothing more urgent waits. What stands around it keeps its place free. */
export function Later({ children }: { children: ReactNode }) {
  return useDeferredValue(true, false) ? children : null;
}
