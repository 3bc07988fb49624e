import { queryOptions } from '@tanstack/react-query';

import { api, unwrap } from '@/core/hub/client/api';
import { pathOf } from '@/core/hub/client/path-of';
import { pullActionKeys } from '../queries';

/** The pull requests that build on each other. */
export const pullStackQuery = (id: string) =>
  queryOptions({
    queryKey: pullActionKeys.stack(id),
    queryFn: () => unwrap(api.GET('/pull-requests/{id}/stack', pathOf(id))),
    retry: false,
  });

export const companyPullActionsQuery = queryOptions({
  queryKey: pullActionKeys.company,
  queryFn: async () => (await unwrap(api.GET('/pull-request-actions'))).actions,
});

export const githubAccessQuery = queryOptions({
  queryKey: pullActionKeys.access(false),
  queryFn: async () => (await unwrap(api.GET('/github/permissions'))).installations,
});

export const projectPullRulesQuery = (project: string) =>
  queryOptions({
    queryKey: pullActionKeys.rules(project),
    queryFn: () => unwrap(api.GET('/projects/{id}/pull-rules', pathOf(project))),
  });
