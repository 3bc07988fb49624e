import type { QueryClient } from '@tanstack/react-query';

import { useChange } from '@/core/hub/changes/use-change';
import { api } from '@/core/hub/client/api';
import { SENT_SURELY } from '@/core/hub/client/hub-client';
import { pathOf } from '@/core/hub/client/path-of';

import { usageKeys } from './queries';
import type { LimitsCard, ResetRequest } from './records';

function showLimits({ accounts }: { accounts?: LimitsCard[] }, _call: unknown, client: QueryClient) {
  if (!accounts) return;
  // A read that is still under way would bring back the limits from before this change.
  void client.cancelQueries({ queryKey: usageKeys.limits });
  client.setQueryData(usageKeys.limits, accounts);
}

export const useRefreshLimits = () =>
  useChange({
    send: () => api.POST('/usage/limits/refresh'),
    arrival: 'It only asks for a reading.',
    // No failure is told, as the limits on the screen say how old they are.
    failure: null,
    onSuccess: showLimits,
  });

/** Spends a banked reset; the answer's `outcome` says what became of it. */
export const useResetLimits = () =>
  useChange({
    send: (body: ResetRequest) => api.POST('/usage/limits/reset', { body, ...SENT_SURELY }),
    arrival: 'The hub spends one reset for a key, however often it is asked.',
    onSuccess: showLimits,
    // Sessions that waited for this limit may go on.
    refresh: [usageKeys.limits, usageKeys.limitWaits],
  });

/** The session no longer goes on by itself once its limit resets. */
export const useCancelLimitWait = (thread: string) =>
  useChange({
    send: () => api.DELETE('/threads/{id}/limit-wait', pathOf(thread)),
    onSuccess: (wait, _call, client) => client.setQueryData(usageKeys.limitWait(thread), wait),
    refresh: [usageKeys.limitWait(thread)],
    wait: false,
  });
