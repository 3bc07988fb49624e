import type { QueryClient } from '@tanstack/react-query';

import { api } from '@/core/hub/client/api';
import { hubQuery } from '@/core/hub/client/hub-query';
import { pathOf } from '@/core/hub/client/path-of';
import { threadKeys } from '@/core/hub/threads/queries';

import { anyLive } from './entries';

const AGENTS_REFRESH_MS = 3000;

/** This key begins with that of the session, so whatever makes the session stale makes this stale too. */
export const agentsKey = (id: string) => [...threadKeys.thread(id), 'agents'];

/** The lists that are in the cache. A session that starts or changes stands in those of others, and nobody says in whose. */
export const agentLists = (client: QueryClient) =>
  client
    .getQueryCache()
    .findAll({ queryKey: threadKeys.threads, predicate: ({ queryKey }) => queryKey[3] === 'agents' })
    .map(({ queryKey }) => queryKey);

export const threadAgentsQuery = (id: string) =>
  hubQuery(agentsKey(id), () => api.GET('/threads/{id}/agents', pathOf(id)), {
    refetchInterval: ({ state }) => anyLive(state.data) && AGENTS_REFRESH_MS,
    enabled: id !== '',
    meta: { rest: AGENTS_REFRESH_MS },
  });
