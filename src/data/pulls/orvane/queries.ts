import { queryOptions } from '@tanstack/react-query';

import { api, unwrap } from '@/core/hub/client/api';
import { pathOf } from '@/core/hub/client/path-of';
import { threadKeys } from '@/core/hub/threads/queries';
import { hostedKeys } from '@/data/repositories/hosted-keys';

type ListState = 'open' | 'all';

export const orvanePullKeys = {
  all: ['orvane-pulls'],
  list: (state: ListState, project = '') => ['orvane-pulls', 'list', state, project],
  pull: (id: string) => ['orvane-pulls', 'one', id],
  changes: (id: string) => ['orvane-pulls', 'changes', id],
  commits: (id: string) => ['orvane-pulls', 'commits', id],
  stack: (id: string) => ['orvane-pulls', 'stack', id],
  /** Those of a session go stale with its working copy. */
  thread: (thread: string) => [...threadKeys.copy(thread), 'orvane-pulls'],
  servers: (thread: string) => ['thread-servers', thread],
} as const;

export const threadOrvanePullsQuery = (thread: string) =>
  queryOptions({
    queryKey: orvanePullKeys.thread(thread),
    queryFn: async () => (await unwrap(api.GET('/threads/{id}/orvane-pulls', pathOf(thread)))).pulls,
  });

/** Of a project or of the whole company. */
export const orvanePullsQuery = (state: ListState, project = '') =>
  queryOptions({
    queryKey: orvanePullKeys.list(state, project),
    queryFn: async () => {
      const query = { state, project_id: project || undefined };
      return (await unwrap(api.GET('/orvane-pulls', { params: { query } }))).pulls;
    },
  });

export const orvanePullQuery = (id: string) =>
  queryOptions({
    queryKey: orvanePullKeys.pull(id),
    queryFn: () => unwrap(api.GET('/orvane-pulls/{id}', pathOf(id))),
  });

/** Fails with the status 503 while the author's device is offline. */
export const orvanePullChangesQuery = (id: string) =>
  queryOptions({
    queryKey: orvanePullKeys.changes(id),
    queryFn: () => unwrap(api.GET('/orvane-pulls/{id}/changes', pathOf(id))),
    retry: false,
    meta: { retriedByHand: true },
  });

export const pullCommentsQuery = (id: string) =>
  queryOptions({
    queryKey: hostedKeys.comments(id),
    queryFn: async () => (await unwrap(api.GET('/orvane-pulls/{id}/comments', pathOf(id)))).comments,
  });
