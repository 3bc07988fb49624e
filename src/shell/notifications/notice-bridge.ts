import { usePathname } from 'expo-router';
import { useEffect } from 'react';

import { keptAccounts } from '@/core/hub/account/kept-accounts';
import { connection, useConnection } from '@/core/hub/client/connection';
import { useShownPlace } from '@/core/hub/shown-place';
import { quietly } from '@/lib/quietly';
import { takeAwayNotices } from '@/platform/notifications';
import { useAppInFront } from '@/ui/hooks/use-on-screen';

import { dataOf, pathFor } from './notification-routes';

const takeAway = (isOver: (notification: unknown) => boolean) =>
  quietly('take away notifications', () => takeAwayNotices(isOver));

/**
 * Whoever looks at a place needs no more of their notifications that lead there. With a sign-out go all of theirs, those
 * that do not say whose they are, and everything once nobody is signed in. Draws nothing.
 */
export function NoticeBridge() {
  const path = usePathname();
  const inFront = useAppInFront();
  const { token } = useConnection();
  const person = useShownPlace()?.person;
  useEffect(() => {
    if (inFront && person !== undefined) void takeAway((one) => pathFor(dataOf(one)) === path && isOf(person, one));
  }, [path, inFront, person]);
  useEffect(() => {
    if (person === undefined) return undefined;
    return () => void afterLeaving(person, token);
  }, [person, token]);
  return null;
}

/** The person may only have gone to another company, or stay signed in beside another account. */
async function afterLeaving(person: string, token: string | null) {
  const kept = await keptAccounts();
  if (token === connection().token || kept.some(({ personId }) => personId === person)) return;
  const isEmpty = connection().token === null && kept.length === 0;
  await takeAway((notification) => isEmpty || isOf(person, notification));
}

/** Also true of a notification that does not say whose it is. */
const isOf = (person: string, notification: unknown) => [person, undefined].includes(dataOf(notification)?.person_id);
