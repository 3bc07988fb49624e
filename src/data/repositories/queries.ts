import { infiniteQueryOptions, queryOptions } from '@tanstack/react-query';

import { api, unwrap } from '@/core/hub/client/api';
import { queryKeys } from '@/core/hub/query-keys';

/** Of a project or of the whole company. */
export const repositoriesQuery = (project?: string) =>
  queryOptions({
    queryKey: queryKeys.repositoryList(project),
    queryFn: async () => {
      const answer = project
        ? api.GET('/projects/{id}/repositories', { params: { path: { id: project } } })
        : api.GET('/repositories');
      return (await unwrap(answer)).repositories;
    },
  });

export const repositoryQuery = (id: string) =>
  queryOptions({
    queryKey: queryKeys.repository(id),
    queryFn: () => unwrap(api.GET('/repositories/{id}', { params: { path: { id } } })),
  });

/** One folder; the path "" is the top one. */
export const repositoryTreeQuery = (id: string, ref: string, path: string) =>
  queryOptions({
    queryKey: queryKeys.repositoryTree(id, ref, path),
    queryFn: async () => {
      const params = { path: { id }, query: { ref, path: path || undefined } };
      return (await unwrap(api.GET('/repositories/{id}/tree', { params }))).entries;
    },
  });

export const repositoryFileQuery = (id: string, ref: string, path: string) =>
  queryOptions({
    queryKey: queryKeys.repositoryFile(id, ref, path),
    queryFn: () => unwrap(api.GET('/repositories/{id}/file', { params: { path: { id }, query: { ref, path } } })),
  });

export const repositoryBranchesQuery = (id: string) =>
  queryOptions({
    queryKey: queryKeys.repositoryBranches(id),
    queryFn: async () => (await unwrap(api.GET('/repositories/{id}/branches', { params: { path: { id } } }))).branches,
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
    queryFn: async () => {
      const params = { path: { id: repository } };
      return (await unwrap(api.GET('/repositories/{id}/pull-requests', { params }))).pull_requests;
    },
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
