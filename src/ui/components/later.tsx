import type { ReactNode } from 'react';
import { startTransition, useEffect, useState } from 'react';

/** Left out of the first drawing, and drawn when there is time. What stands around it keeps its place free. */
export function Later({ children }: { children: ReactNode }) {
  const [now, setNow] = useState(false);
  useEffect(() => {
    const wait = requestIdleCallback(() => startTransition(() => setNow(true)), { timeout: 1000 });
    return () => cancelIdleCallback(wait);
  }, []);
  return now ? children : null;
}
