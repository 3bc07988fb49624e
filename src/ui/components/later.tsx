import type { ReactNode } from 'react';
import { startTransition, useEffect, useState } from 'react';

import { whenIdle } from '@/lib/when-idle';

/** Left out of the first drawing, and drawn when there is time. What stands around it keeps its place free. */
export function Later({ children }: { children: ReactNode }) {
  const [now, setNow] = useState(false);
  useEffect(() => whenIdle(() => startTransition(() => setNow(true))), []);
  return now ? children : null;
}
