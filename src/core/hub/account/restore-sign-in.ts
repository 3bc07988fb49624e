// Finds out, when the app starts, whether somebody is signed in, and who.
import type { QueryClient } from '@tanstack/react-query';

import { readAnswer, UNREADABLE } from '@/core/hub/client/answer-shape';
import { setConnection } from '@/core/hub/client/connection';
import { DEFAULT_HUB } from '@/core/hub/client/settings';
import { queryKeys } from '@/core/hub/query-keys';
import { reported } from '@/platform/report';

import { forget, loadKept } from './kept-sign-in';

let unreadable = false;
let movedTo: string | null = null;

/** True when somebody is signed in. */
export async function restoreSignIn(client: QueryClient): Promise<boolean> {
  const kept = await loadKept();
  unreadable = kept === 'unreadable';
  let signIn = kept === 'unreadable' ? null : kept;
  if (signIn && signIn.hub !== DEFAULT_HUB) {
    signIn = null;
    movedTo = DEFAULT_HUB.replace(/^https?:\/\//, '');
    await forget().catch(reported('forget the sign-in'));
  }
  setConnection({ hub: DEFAULT_HUB, token: signIn?.token ?? null });
  // It may have been written by an older version of the app. It is read anew as soon as a screen needs it.
  const me = readAnswer('GET /me', signIn?.me);
  if (me !== UNREADABLE) client.setQueryData(queryKeys.me, me, { updatedAt: 0 });
  return signIn !== null;
}

export const keptSignInUnreadable = () => unreadable;

/** The host to sign in to, once after a start at which the kept sign-in was for another hub. */
export function hubMoved(): string | null {
  const host = movedTo;
  movedTo = null;
  return host;
}
