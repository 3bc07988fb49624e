import { queryOptions } from '@tanstack/react-query';

import { api, unwrap } from '@/core/hub/client/api';
import { pathOf } from '@/core/hub/client/path-of';
import { threadKeys } from '@/core/hub/threads/queries';

import { anyLive } from './entries';

const AGENTS_REFRESH_MS = 3000;

export const threadAgentsQuery = (id: string) =>
  queryOptions({
    // The key begins with that of the session, so whatever makes the session stale makes this stale too.
    queryKey: [...threadKeys.thread(id), 'agents'],
    queryFn: () => unwrap(api.GET('/threads/{id}/agents', pathOf(id))),
    refetchInterval: ({ state }) => anyLive(state.data) && AGENTS_REFRESH_MS,
    enabled: id !== '',
  });
