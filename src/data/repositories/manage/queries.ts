/*
 * Describes the reads for managing repositories: branches, commits, pull requests and the GitHub
 * link. Each joins a key from queryKeys to a hub call, and the change hooks name those shared keys
 * to have data read again.
 */
import { api } from '@/core/hub/client/api';
import { hubListQuery, hubQuery } from '@/core/hub/client/hub-query';
import { pathOf } from '@/core/hub/client/path-of';
import { queryKeys } from '@/core/hub/query-keys';
import { historyQuery } from '@/data/ovgit/queries';

/**
 * 'branches' is the field of the answer that holds the list, so the query gives a bare array.
 */
export const repositoryBranchesQuery = (id: string) =>
  hubListQuery(queryKeys.repositoryBranches(id), 'branches', () => api.GET('/repositories/{id}/branches', pathOf(id)));

/**
 * The key must come after the spread, or one set by historyQuery would replace it.
 */
export const repositoryCommitsQuery = (id: string, ref: string) => ({
  ...historyQuery(id, ref, ''),
  queryKey: queryKeys.repositoryCommits(id, ref),
});

/** Those that the repository has on GitHub. */
export const pullRequestsQuery = (repository: string) =>
  hubListQuery(queryKeys.pullRequests(repository), 'pull_requests', () =>
    api.GET('/repositories/{id}/pull-requests', pathOf(repository)),
  );

/**
 * Takes no argument, so it is a ready-made query that is passed on without being called.
 */
export const githubQuery = hubQuery(queryKeys.github, () => api.GET('/github'));

export const githubRepositoriesQuery = hubQuery(queryKeys.githubRepositories, () => api.GET('/github/repositories'));

export const githubConnectAccountsQuery = hubQuery(queryKeys.githubConnectAccounts, () =>
  api.GET('/github/connect/accounts'),
);
