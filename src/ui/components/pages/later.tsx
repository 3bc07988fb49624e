import type { ReactNode } from 'react';
import { startTransition, useEffect, useState } from 'react';

import { whenIdle } from '@/lib/when-idle';

/** Draws its children only when there is time. Whatever surrounds it has to keep their place free. */
export function Later({ children }: { children: ReactNode }) {
  const [now, setNow] = useState(false);
  useEffect(() => whenIdle(() => startTransition(() => setNow(true))), []);
  return now ? children : null;
}
