import { usePathname } from 'expo-router';
import { useEffect } from 'react';

import { quietly } from '@/lib/quietly';
import { takeAwayNotices } from '@/platform/notifications';
import { useAppInFront } from '@/ui/hooks/use-on-screen';

import { dataOf, pathFor } from './notification-routes';

const takeAway = (isOver: (notification: unknown) => boolean) =>
  void quietly('take away notifications', () => takeAwayNotices(isOver));

/**
 * Whoever looks at a place needs no more notifications that lead there. With the sign-out all of them go. Draws nothing.
 */
export function NoticeBridge() {
  const path = usePathname();
  const inFront = useAppInFront();
  useEffect(() => {
    if (inFront) takeAway((notification) => pathFor(dataOf(notification)) === path);
  }, [path, inFront]);
  useEffect(() => () => takeAway(() => true), []);
  return null;
}
