import { infiniteQueryOptions } from '@tanstack/react-query';

import { api, unwrap } from '@/core/hub/client/api';
import { hubListQuery, hubQuery } from '@/core/hub/client/hub-query';
import { pathOf } from '@/core/hub/client/path-of';
import { queryKeys } from '@/core/hub/query-keys';

export const repositoryBranchesQuery = (id: string) =>
  hubListQuery(queryKeys.repositoryBranches(id), 'branches', () => api.GET('/repositories/{id}/branches', pathOf(id)));

export const repositoryCommitsQuery = (id: string, ref: string) =>
  infiniteQueryOptions({
    queryKey: queryKeys.repositoryCommits(id, ref),
    queryFn: ({ pageParam: page }) =>
      unwrap(api.GET('/repositories/{id}/commits', { params: { path: { id }, query: { ref, page } } })),
    initialPageParam: 1,
    getNextPageParam: ({ more }, pages) => (more ? pages.length + 1 : undefined),
  });

/** Those that the repository has on GitHub. */
export const pullRequestsQuery = (repository: string) =>
  hubListQuery(queryKeys.pullRequests(repository), 'pull_requests', () =>
    api.GET('/repositories/{id}/pull-requests', pathOf(repository)),
  );

export const githubQuery = hubQuery(queryKeys.github, () => api.GET('/github'));

export const githubRepositoriesQuery = hubQuery(queryKeys.githubRepositories, () => api.GET('/github/repositories'));

export const githubConnectAccountsQuery = hubQuery(queryKeys.githubConnectAccounts, () =>
  api.GET('/github/connect/accounts'),
);
