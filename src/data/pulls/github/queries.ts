import { queryOptions } from '@tanstack/react-query';

import { api, unwrap } from '@/core/hub/client/api';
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
  queryOptions({
    queryKey: pullKeys.company(state),
    queryFn: async () => (await unwrap(api.GET('/pull-requests', { params: { query: { state } } }))).pull_requests,
  });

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
  queryOptions({
    queryKey: pullKeys.files(id),
    queryFn: async () => (await unwrap(api.GET('/pull-requests/{id}/files', pathOf(id)))).files,
  });

/** The pull requests that are linked to a session. */
export const threadPullsQuery = (thread: string) =>
  queryOptions({
    queryKey: pullKeys.thread(thread),
    queryFn: async () => (await unwrap(api.GET('/threads/{id}/pull-requests', pathOf(thread)))).pull_requests,
  });

export const pullAbilitiesQuery = (id: string) =>
  queryOptions({
    queryKey: pullActionKeys.abilities(id),
    queryFn: () => unwrap(api.GET('/pull-requests/{id}/abilities', pathOf(id))),
  });

export const pullActionsQuery = (id: string) =>
  queryOptions({
    queryKey: pullActionKeys.actions(id),
    queryFn: async () => (await unwrap(api.GET('/pull-requests/{id}/actions', pathOf(id)))).actions,
  });
