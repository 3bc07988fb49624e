import { queryOptions } from '@tanstack/react-query';

import { api, unwrap } from '@/core/hub/client/api';
import { hubListQuery, hubQuery } from '@/core/hub/client/hub-query';
import { pathOf } from '@/core/hub/client/path-of';

import type { GitHubPullDetail } from './records';

export type PullListState = 'open' | 'closed' | 'all';

// Most of these keys begin with those of the repositories: what changes there changes here. The key of a pull request's
// files holds its newest commit.

export const pullKeys = {
  company: (state: PullListState) => ['repositories', 'company-pulls', state],
  pull: (id: string) => ['repositories', 'pull', id],
  files: (id: string) => ['pull-files', id],
  thread: (thread: string) => ['threads', 'pulls', thread],
} as const;

export const pullActionKeys = {
  allAbilities: ['repositories', 'pull-abilities'],
  abilities: (id: string) => ['repositories', 'pull-abilities', id],
  actions: (id: string) => ['repositories', 'pull-actions', id],
  stack: (id: string) => ['repositories', 'pull-stack', id],
  company: ['repositories', 'company-pull-actions'],
  /** `check`: whether GitHub was asked anew. */
  access: (check: boolean) => ['github-access', check],
  rules: (project: string) => ['project-pull-rules', project],
} as const;

export const companyPullsQuery = (state: PullListState) =>
  hubListQuery(pullKeys.company(state), 'pull_requests', () =>
    api.GET('/pull-requests', { params: { query: { state } } }),
  );

export const pullQuery = (id: string) =>
  queryOptions({
    queryKey: pullKeys.pull(id),
    queryFn: async ({ client, queryKey }) => {
      const detail = await unwrap(api.GET('/pull-requests/{id}', pathOf(id)));
      const before = client.getQueryData<GitHubPullDetail>(queryKey)?.item.head_sha;
      const now = detail.item.head_sha;
      // Somebody has pushed. The new files are read first: if the old ones stood beside the new commit, they would be
      // approved as if they were its own.
      const files = { queryKey: pullKeys.files(id) };
      if (before && now && before !== now) {
        await client.refetchQueries(files, { throwOnError: true }).catch(() => void client.resetQueries(files));
      }
      return detail;
    },
  });

export const pullFilesQuery = (id: string) =>
  hubListQuery(pullKeys.files(id), 'files', () => api.GET('/pull-requests/{id}/files', pathOf(id)));

/** The pull requests that are linked to a session. */
export const threadPullsQuery = (thread: string) =>
  hubListQuery(pullKeys.thread(thread), 'pull_requests', () => api.GET('/threads/{id}/pull-requests', pathOf(thread)));

export const pullAbilitiesQuery = (id: string) =>
  hubQuery(pullActionKeys.abilities(id), () => api.GET('/pull-requests/{id}/abilities', pathOf(id)));

export const pullActionsQuery = (id: string) =>
  hubListQuery(pullActionKeys.actions(id), 'actions', () => api.GET('/pull-requests/{id}/actions', pathOf(id)));
