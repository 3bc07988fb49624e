import { useSyncExternalStore } from 'react';

import { MINUTE_MS } from '@/lib/durations';
import { subscribeAppInFront } from '@/platform/app-in-front';

import { localToday } from './days';

/** Today's date. It moves on while a screen stays open over night, and nothing is drawn for it before. */
export const useToday = () => useSyncExternalStore(followClock, () => localToday(Date.now()));

function followClock(look: () => void) {
  const timer = setInterval(look, MINUTE_MS);
  const stop = subscribeAppInFront(look);
  return () => {
    clearInterval(timer);
    stop();
  };
}
