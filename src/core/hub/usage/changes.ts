import type { QueryClient } from '@tanstack/react-query';

import { api } from '@/core/hub/client/api';
import { useChange } from '@/core/hub/use-change';

import { usageKeys } from './queries';
import type { LimitsCard, ResetRequest } from './records';

function showLimits({ accounts }: { accounts?: LimitsCard[] }, _call: unknown, client: QueryClient) {
  if (!accounts) return;
  // A read that is still under way was answered before this, and would bring the old limits back.
  void client.cancelQueries({ queryKey: usageKeys.limits });
  client.setQueryData(usageKeys.limits, accounts);
}

/** Asks the devices for a new reading. */
export const useRefreshLimits = () =>
  useChange({
    send: () => api.POST('/usage/limits/refresh'),
    arrival: 'It only asks for a reading.',
    onSuccess: showLimits,
  });

/** Spends a banked reset; the answer's `outcome` says what became of it. */
export const useResetLimits = () =>
  useChange({
    send: (body: ResetRequest) => api.POST('/usage/limits/reset', { body }),
    arrival: 'The request has a key of its own.',
    onSuccess: showLimits,
    // The sessions that it frees.
    refresh: [usageKeys.limitWaits],
  });

/** The session no longer goes on by itself once its limit resets. */
export const useCancelLimitWait = (thread: string) =>
  useChange({
    send: () => api.DELETE('/threads/{id}/limit-wait', { params: { path: { id: thread } } }),
    onSuccess: (wait, _call, client) => client.setQueryData(usageKeys.limitWait(thread), wait),
  });
