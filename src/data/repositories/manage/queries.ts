import { infiniteQueryOptions, queryOptions } from '@tanstack/react-query';

import { api, unwrap } from '@/core/hub/client/api';
import { pathOf } from '@/core/hub/client/path-of';
import { queryKeys } from '@/core/hub/query-keys';

export const repositoryBranchesQuery = (id: string) =>
  queryOptions({
    queryKey: queryKeys.repositoryBranches(id),
    queryFn: async () => (await unwrap(api.GET('/repositories/{id}/branches', pathOf(id)))).branches,
  });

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
  queryOptions({
    queryKey: queryKeys.pullRequests(repository),
    queryFn: async () => (await unwrap(api.GET('/repositories/{id}/pull-requests', pathOf(repository)))).pull_requests,
  });

export const githubQuery = queryOptions({
  queryKey: queryKeys.github,
  queryFn: () => unwrap(api.GET('/github')),
});

export const githubRepositoriesQuery = queryOptions({
  queryKey: queryKeys.githubRepositories,
  queryFn: () => unwrap(api.GET('/github/repositories')),
});

export const githubConnectAccountsQuery = queryOptions({
  queryKey: queryKeys.githubConnectAccounts,
  queryFn: () => unwrap(api.GET('/github/connect/accounts')),
});
