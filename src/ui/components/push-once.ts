import type { Href } from 'expo-router';
import { router, usePathname } from 'expo-router';
import { useEffect } from 'react';

import { holdTaps } from './tap-shield';

/** A screen can take this long to come, and until then its key stays under the finger. */
const SAME_PUSH_MS = 1000;

let last: { place: string; at: number; arrived: boolean } | undefined;

/** Opens a screen above the one that is there. A push that comes twice counts once. */
export function pushOnce(href: Href) {
  const place = JSON.stringify(href);
  if (last?.place === place && Date.now() - last.at < SAME_PUSH_MS) return;
  last = { place, at: Date.now(), arrived: false };
  holdTaps();
  router.push(href);
}

/** Draws nothing. Whoever has left the pushed screen may open it again at once. */
export function PushWatch() {
  const path = usePathname();
  useEffect(() => {
    last = last && !last.arrived ? { ...last, arrived: true } : undefined;
  }, [path]);
  return null;
}
