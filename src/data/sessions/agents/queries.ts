import { api } from '@/core/hub/client/api';
import { hubQuery } from '@/core/hub/client/hub-query';
import { pathOf } from '@/core/hub/client/path-of';
import { threadKeys } from '@/core/hub/threads/queries';

import { anyLive } from './entries';

const AGENTS_REFRESH_MS = 3000;

/** A session that starts or changes stands in the lists of others, and nobody says in which. So all are stale together. */
export const AGENTS = [...threadKeys.threads, 'agents'];

export const threadAgentsQuery = (id: string) =>
  hubQuery([...AGENTS, id], () => api.GET('/threads/{id}/agents', pathOf(id)), {
    refetchInterval: ({ state }) => anyLive(state.data) && AGENTS_REFRESH_MS,
    enabled: id !== '',
    meta: { rest: AGENTS_REFRESH_MS },
  });
