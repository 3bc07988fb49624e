import { useEffect, useState } from 'react';

import { MINUTE_MS } from '@/lib/durations';

import { useFocused } from './use-on-screen';

/** The time in milliseconds, new every `ms`: for elapsed times and count-downs. Disabled, it stands still. */
export function useNow(ms: number, enabled = true) {
  const [now, setNow] = useState(Date.now);
  useEffect(() => {
    if (!enabled) return;
    const tick = () => setNow(Date.now());
    tick();
    const timer = setInterval(tick, ms);
    return () => clearInterval(timer);
  }, [ms, enabled]);
  return now;
}

/** The time for ages in words. It stands still while another screen covers this one. */
export const useMinute = () => useNow(MINUTE_MS, useFocused());
