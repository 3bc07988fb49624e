import { queryOptions } from '@tanstack/react-query';

import { api, unwrap } from '@/core/hub/client/api';
import { pathOf } from '@/core/hub/client/path-of';

import { AGENT_POLL_MS, customAgentKeys } from '../queries';

/** With those that were retired. */
export const allCustomAgentsQuery = queryOptions({
  queryKey: customAgentKeys.retired,
  queryFn: async () => (await unwrap(api.GET('/custom-agents', { params: { query: { retired: true } } }))).agents,
});

export const agentSubscriptionsQuery = queryOptions({
  queryKey: customAgentKeys.subscriptions,
  queryFn: async () => (await unwrap(api.GET('/custom-agents/subscriptions'))).subscriptions,
  refetchInterval: AGENT_POLL_MS,
});

export const customAgentChatsQuery = (id: string) =>
  queryOptions({
    queryKey: customAgentKeys.chats(id),
    queryFn: async () => (await unwrap(api.GET('/custom-agents/{id}/chats', pathOf(id)))).chats,
    refetchInterval: AGENT_POLL_MS,
  });
