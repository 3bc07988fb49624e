/*
 * Provides the hooks that change a project's repositories and the company's link to GitHub. Each
 * joins a hub call to the query keys that it makes stale, and leaves the refreshing to
 * useManagedChange or useChange. Linking and following from GitHub are plain functions, so that
 * the single hooks and the combined useAddFromGitHub send the same requests.
 */
import { useChange } from '@/core/hub/changes/use-change';
import { api, unwrap } from '@/core/hub/client/api';
import { pathOf } from '@/core/hub/client/path-of';
import { useManagedChange } from '@/core/hub/manage/managed-change';
import { queryKeys } from '@/core/hub/query-keys';

import type { GithubFollow } from './records';

export const useFollowRepository = (project: string) =>
  useManagedChange([queryKeys.repositories], (body: { source_url: string }) =>
    api.POST('/projects/{id}/repositories', { ...pathOf(project), body }),
  );

/**
 * In the address `id` is the project and `repository_id` the repository. Both are plain strings,
 * so swapped arguments would still compile and ask for the wrong thing.
 */
const linkOf = (project: string, repository: string) => ({
  params: { path: { id: project, repository_id: repository } },
});

/** The branch that the project's work in the repository starts from. */
export const useSetBaseBranch = (project: string, repository: string) =>
  useManagedChange([queryKeys.repositories], (branch: string) =>
    api.PATCH('/projects/{id}/repositories/{repository_id}', {
      ...linkOf(project, repository),
      body: { base_branch: branch },
    }),
  );

/**
 * Hands back the answer still wrapped: useManagedChange takes it like that, while useAddFromGitHub
 * must unwrap it to notice a failure.
 */
const link = (project: string, repository: string) =>
  api.PUT('/projects/{id}/repositories/{repository_id}', linkOf(project, repository));

const followFromGithub = (project: string, body: GithubFollow) =>
  api.POST('/projects/{id}/repositories/github', { ...pathOf(project), body });

export const useLinkRepository = (project: string) =>
  useManagedChange([queryKeys.repositories], (repository: string) => link(project, repository));

/**
 * Uses useChange directly to set `wait: false`: the change is done without waiting for the lists
 * to be read again, unlike linking.
 */
export const useUnlinkRepository = (project: string) =>
  useChange({
    send: (repository: string) =>
      api.DELETE('/projects/{id}/repositories/{repository_id}', linkOf(project, repository)),
    refresh: [queryKeys.repositories],
    wait: false,
  });

/**
 * Deletes the repository on the hub itself, not its place in one project, so the hook takes no
 * project.
 */
export const useRemoveRepository = () =>
  useChange({
    send: (id: string) => api.DELETE('/repositories/{id}', pathOf(id)),
    refresh: [queryKeys.repositories],
    wait: false,
  });

/** Copies a repository anew from its source. A token opens a private one. */
export const useSyncRepository = () =>
  useManagedChange(
    ({ id }) => [queryKeys.repositories, queryKeys.repositoryContent(id)],
    ({ id, token }: { id: string; token?: string }) =>
      api.POST('/repositories/{id}/sync', { ...pathOf(id), body: { token } }),
  );

/** Makes the repository's issues on GitHub the project's own. */
export const useMoveIssues = (project: string) =>
  useManagedChange([queryKeys.repositories, queryKeys.issues(project)], (repository: string) =>
    api.POST('/repositories/{id}/move-issues', pathOf(repository)),
  );

/**
 * Both keys are needed: with the first alone, the list of GitHub repositories would stay as it was
 * last read.
 */
export const useFollowFromGitHub = (project: string) =>
  useManagedChange([queryKeys.repositories, queryKeys.githubRepositories], (body: GithubFollow) =>
    followFromGithub(project, body),
  );

/** Takes repositories that the hub has into the project, one after the other, and then a new one from GitHub. */
export const useAddFromGitHub = (project: string) =>
  useChange({
    // Two ids and a `follow` make two PUTs and then one POST, each sent after the one before has
    // been answered. A failure thrown by unwrap ends the run, so later requests are not sent, but
    // links already made stay. With no ids and no `follow` nothing is sent.
    run: async ({ link: ids, follow }: { link: string[]; follow?: GithubFollow }) => {
      for (const id of ids) await unwrap(link(project, id));
      if (follow) await unwrap(followFromGithub(project, follow));
    },
    refresh: [queryKeys.repositories, queryKeys.githubRepositories],
  });

/**
 * The installation id is a text even when it is all digits, such as "4712", as in GithubAccount.
 */
export const useConnectGitHubAccount = () =>
  useManagedChange([queryKeys.github], (installation: string) =>
    api.POST('/github/connect/accounts/{installation_id}', { params: { path: { installation_id: installation } } }),
  );

/**
 * Addresses the installation itself, not the connect path, but makes the same key stale as
 * connecting does.
 */
export const useDisconnectGitHubAccount = () =>
  useManagedChange([queryKeys.github], (installation: string) =>
    api.DELETE('/github/installations/{installation_id}', { params: { path: { installation_id: installation } } }),
  );
