import { keepPreviousData, queryOptions } from '@tanstack/react-query';

import { api, unwrap } from '@/core/hub/client/api';
import { hubListQuery, hubQuery } from '@/core/hub/client/hub-query';
import { pathOf } from '@/core/hub/client/path-of';
import type { Thread } from '@/core/session/thread';

import type { UsageQuery } from './records';

export const usageKeys = {
  all: ['usage'],
  report: (query: UsageQuery) => ['usage', 'report', query],
  session: (thread: string) => ['usage', 'session', thread],
  limits: ['usage', 'limits'],
  limitWaits: ['usage', 'limit-wait'],
  limitWait: (thread: string) => ['usage', 'limit-wait', thread],
  /** The preferences belong to the person: what makes ["me"] stale makes them stale too. */
  preferences: ['me', 'preferences'],
} as const;

export const usageQuery = (query: UsageQuery) =>
  hubQuery(usageKeys.report(query), () => api.GET('/usage', { params: { query } }), {
    placeholderData: keepPreviousData,
  });

/** What one of the person's sessions has used; null when the hub has counted nothing for it. */
export const sessionUsageQuery = ({ id, created_at, project_id }: Pick<Thread, 'id' | 'created_at' | 'project_id'>) =>
  queryOptions({
    queryKey: usageKeys.session(id),
    queryFn: async () => {
      const query: UsageQuery = { from: created_at, bucket: 'month', scope: 'mine', project: project_id };
      const { sessions } = await unwrap(api.GET('/usage', { params: { query } }));
      return sessions.find(({ key }) => key === id)?.totals ?? null;
    },
    retry: false,
  });

export const usageLimitsQuery = hubListQuery(usageKeys.limits, 'accounts', () => api.GET('/usage/limits'), {
  refetchInterval: 30_000,
});

export const limitWaitQuery = (thread: string) =>
  hubQuery(usageKeys.limitWait(thread), () => api.GET('/threads/{id}/limit-wait', pathOf(thread)), {
    // The list of sessions waits for it, and has already waited for what leads to it.
    meta: { first: true },
  });
