import { usePathname } from 'expo-router';
import { useEffect, useRef } from 'react';

import { appInFront, subscribeAppInFront } from '@/platform/app-in-front';

import { mobilePlace, phonePresence } from './phone-presence';

export const PRESENCE_SAMPLE_MS = 15_000;
export const PRESENCE_SEND_MS = 60_000;

/** Looks now and then where the person is, and reports it. Draws nothing. */
export function PresenceBridge() {
  const path = usePathname();
  // A ref, so that a change of place does not start the timers anew.
  const latest = useRef(path);
  useEffect(() => void (latest.current = path), [path]);

  useEffect(() => {
    const sample = () => phonePresence.sample(appInFront(), mobilePlace(latest.current));
    const flush = () => void phonePresence.flush();
    sample();
    const sampling = setInterval(sample, PRESENCE_SAMPLE_MS);
    const sending = setInterval(flush, PRESENCE_SEND_MS);
    const stopWatching = subscribeAppInFront((inFront) => (inFront ? sample() : flush()));
    return () => {
      clearInterval(sampling);
      clearInterval(sending);
      stopWatching();
      flush();
    };
  }, []);

  return null;
}
