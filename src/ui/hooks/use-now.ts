import { useEffect, useState } from 'react';

import { MINUTE_MS } from '@/lib/durations';

/** The time in milliseconds, new every `ms`: for elapsed times and count-downs. Disabled, it stands still. */
export function useNow(ms: number, enabled = true) {
  const [now, setNow] = useState(Date.now);
  useEffect(() => {
    if (!enabled) return;
    // What has just been drawn need not be drawn again.
    const tick = () => setNow((drawn) => (Date.now() - drawn < ms / 2 ? drawn : Date.now()));
    tick();
    const timer = setInterval(tick, ms);
    return () => clearInterval(timer);
  }, [ms, enabled]);
  return now;
}

/** The time for ages in words. */
export const useMinute = () => useNow(MINUTE_MS);
