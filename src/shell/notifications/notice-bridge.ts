import { usePathname } from 'expo-router';
import { useEffect } from 'react';

import { quietly } from '@/lib/quietly';
import { takeAwayNotices } from '@/platform/notifications';
import { useAppInFront } from '@/ui/hooks/use-on-screen';

import { dataOf, pathFor } from './notification-routes';

/** Whoever looks at a place needs no more notifications that lead there. Draws nothing. */
export function NoticeBridge() {
  const path = usePathname();
  const inFront = useAppInFront();
  useEffect(() => {
    if (!inFront) return;
    const leadsHere = (notification: unknown) => pathFor(dataOf(notification)) === path;
    void quietly('take away notifications', () => takeAwayNotices(leadsHere));
  }, [path, inFront]);
  return null;
}
