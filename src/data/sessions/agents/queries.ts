import { api } from '@/core/hub/client/api';
import { hubQuery } from '@/core/hub/client/hub-query';
import { pathOf } from '@/core/hub/client/path-of';
import { threadKeys } from '@/core/hub/threads/queries';

import { anyLive } from './entries';

const AGENTS_REFRESH_MS = 3000;

/** This key begins with that of the session, so whatever makes the session stale makes this stale too. */
export const agentsKey = (id: string) => [...threadKeys.thread(id), 'agents'];

export const threadAgentsQuery = (id: string) =>
  hubQuery(agentsKey(id), () => api.GET('/threads/{id}/agents', pathOf(id)), {
    refetchInterval: ({ state }) => anyLive(state.data) && AGENTS_REFRESH_MS,
    enabled: id !== '',
  });
