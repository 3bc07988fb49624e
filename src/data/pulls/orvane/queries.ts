import { api } from '@/core/hub/client/api';
import { hubListQuery, hubQuery } from '@/core/hub/client/hub-query';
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
  hubListQuery(orvanePullKeys.thread(thread), 'pulls', () => api.GET('/threads/{id}/orvane-pulls', pathOf(thread)));

/** Of a project or of the whole company. */
export const orvanePullsQuery = (state: ListState, project = '') =>
  hubListQuery(orvanePullKeys.list(state, project), 'pulls', () =>
    api.GET('/orvane-pulls', { params: { query: { state, project_id: project || undefined } } }),
  );

export const orvanePullQuery = (id: string) =>
  hubQuery(orvanePullKeys.pull(id), () => api.GET('/orvane-pulls/{id}', pathOf(id)));

/** Fails with the status 503 while the author's device is offline. */
export const orvanePullChangesQuery = (id: string) =>
  hubQuery(orvanePullKeys.changes(id), () => api.GET('/orvane-pulls/{id}/changes', pathOf(id)), {
    retry: false,
    meta: { retriedByHand: true },
  });

export const pullCommentsQuery = (id: string) =>
  hubListQuery(hostedKeys.comments(id), 'comments', () => api.GET('/orvane-pulls/{id}/comments', pathOf(id)));
