import type { QueryClient } from '@tanstack/react-query';

import { refreshKeys } from '@/core/hub/changes/use-change';
import type { LiveEvent } from '@/core/session/log/log-event';

import { usageKeys } from './queries';

/** Takes the live notice that a session waits for a plan limit, or no longer does. Gives false for any other event. */
export function applyLimitWaitEvent(client: QueryClient, { thread_id, seq, kind }: LiveEvent): boolean {
  if (seq !== 0 || kind !== 'limit_wait') return false;
  void refreshKeys(client, [usageKeys.limitWait(thread_id), usageKeys.limits]);
  return true;
}
