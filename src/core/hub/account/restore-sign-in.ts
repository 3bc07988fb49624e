// Finds out, when the app starts, whether somebody is signed in, and who.
import type { QueryClient } from '@tanstack/react-query';

import { setConnection } from '@/core/hub/client/connection';
import { DEFAULT_HUB } from '@/core/hub/client/settings';

import { forgetSignIn, loadKept, recallMe } from './kept-sign-in';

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
    await forgetSignIn();
  }
  setConnection({ hub: DEFAULT_HUB, token: signIn?.token ?? null });
  recallMe(client, signIn?.me);
  return signIn !== null;
}

export const keptSignInUnreadable = () => unreadable;

/** The host to sign in to, once after a start at which the kept sign-in was for another hub. */
export function hubMoved(): string | null {
  const host = movedTo;
  movedTo = null;
  return host;
}
