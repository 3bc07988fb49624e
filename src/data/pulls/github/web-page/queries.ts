/*
 * Reads the stack of a pull request, the company's actions, the hub's access to GitHub and a
 * project's pull rules, under the shared keys that the changes write to or refresh.
 */
import { api } from '@/core/hub/client/api';
import { hubListQuery, hubQuery } from '@/core/hub/client/hub-query';
import { pathOf } from '@/core/hub/client/path-of';
import { pullActionKeys } from '../queries';

/** The pull requests that build on each other. */
export const pullStackQuery = (id: string) =>
  hubQuery(pullActionKeys.stack(id), () => api.GET('/pull-requests/{id}/stack', pathOf(id)), { retry: false });

export const companyPullActionsQuery = hubListQuery(pullActionKeys.company, 'actions', () =>
  api.GET('/pull-request-actions'),
);

/**
 * Asks without `check`, hence `false` in the key. `useCheckGitHubAccess` replaces this same entry.
 */
export const githubAccessQuery = hubListQuery(pullActionKeys.access(false), 'installations', () =>
  api.GET('/github/permissions'),
);

export const projectPullRulesQuery = (project: string) =>
  hubQuery(pullActionKeys.rules(project), () => api.GET('/projects/{id}/pull-rules', pathOf(project)));
