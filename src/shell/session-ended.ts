import type { QueryClient } from '@tanstack/react-query';

import { leaveEnded } from '@/core/hub/account/accounts';
import { meQuery } from '@/core/hub/people/queries';
import { ask } from '@/platform/ask';

/**
 * Called when a session is over, and says so until the person has read it. Another account of this phone may take its
 * place, and nobody must go on as somebody else without noticing it.
 */
export async function sessionEnded(client: QueryClient, token: string) {
  const me = client.getQueryData(meQuery.queryKey)?.user;
  const next = await leaveEnded(client, token);
  if (next === undefined) return;
  void ask({
    title: `${me?.name || me?.email || 'Your account'} was signed out`,
    message: next ? `${next.name || next.email} is shown now.` : 'Sign in again to go on.',
    keys: [],
    cancel: 'OK',
  });
}
