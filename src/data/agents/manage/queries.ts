/*
 * Reads the lists needed to manage agents. hubListQuery takes the named field out of the answer,
 * so readers get the list itself. Subscriptions and chats are asked for again every AGENT_POLL_MS,
 * while the list with retired agents sets no interval.
 */
import { api } from '@/core/hub/client/api';
import { hubListQuery } from '@/core/hub/client/hub-query';
import { pathOf } from '@/core/hub/client/path-of';

import { AGENT_POLL_MS, customAgentKeys } from '../queries';

/** With those that were retired. */
export const allCustomAgentsQuery = hubListQuery(customAgentKeys.retired, 'agents', () =>
  api.GET('/custom-agents', { params: { query: { retired: true } } }),
);

export const agentSubscriptionsQuery = hubListQuery(
  customAgentKeys.subscriptions,
  'subscriptions',
  () => api.GET('/custom-agents/subscriptions'),
  { refetchInterval: AGENT_POLL_MS },
);

export const customAgentChatsQuery = (id: string) =>
  hubListQuery(customAgentKeys.chats(id), 'chats', () => api.GET('/custom-agents/{id}/chats', pathOf(id)), {
    refetchInterval: AGENT_POLL_MS,
  });
