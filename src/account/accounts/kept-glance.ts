// A look at the accounts that are kept signed in beside the shown one.
import { queryOptions } from '@tanstack/react-query';

import type { KeptAccount } from '@/core/hub/account/kept-accounts';
import { keptToken } from '@/core/hub/account/kept-accounts';
import { openCalls } from '@/core/hub/account/open-calls';
import { unwrap } from '@/core/hub/client/api';
import { isSessionOver } from '@/core/hub/client/api-error';
import { sessionHeaders } from '@/core/hub/client/connection';
import { dotted } from '@/lib/dotted';

import type {} from './records';

export type AccountGlance = { signedOut: true } | { attention: number };

const GLANCE_STALE_MS = 60_000;

export const keptGlanceQuery = ({ hub, personId }: KeptAccount) =>
  queryOptions({
    queryKey: ['phone', 'kept-glance', personId],
    queryFn: async (): Promise<AccountGlance> => {
      const token = await keptToken(personId);
      return token === null ? { signedOut: true } : keptGlance(hub, token);
    },
    staleTime: GLANCE_STALE_MS,
  });

/** Asks with the account's own session. Should that be over, the shown one must not end with it. */
export async function keptGlance(hub: string, token: string): Promise<AccountGlance> {
  const call = openCalls(hub).GET('/auth/accounts', { headers: sessionHeaders(token), credentials: 'omit' });
  try {
    const { accounts } = await unwrap(call);
    return { attention: accounts.find(({ active }) => active)?.attention ?? 0 };
  } catch (error) {
    if (isSessionOver(error)) return { signedOut: true };
    throw error;
  }
}

export const isSignedOut = (glance: AccountGlance | undefined) => glance !== undefined && 'signedOut' in glance;

/** What stands under the account's name. */
export function keptLine(email: string, glance: AccountGlance | undefined): string {
  let news = '';
  if (glance && 'attention' in glance) news = glance.attention > 0 ? `${glance.attention} unread` : '';
  else if (glance) news = 'Signed out · sign in again';
  return dotted(email, news);
}
