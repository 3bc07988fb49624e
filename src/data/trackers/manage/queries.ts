import { queryOptions } from '@tanstack/react-query';

import { api, unwrap } from '@/core/hub/client/api';
import { pathOf } from '@/core/hub/client/path-of';
import { queryKeys } from '@/core/hub/query-keys';

export const trackersQuery = queryOptions({
  queryKey: queryKeys.trackers,
  queryFn: async () => (await unwrap(api.GET('/trackers'))).connections,
});

export const trackerScopesQuery = (id: string) =>
  queryOptions({
    queryKey: queryKeys.trackerScopes(id),
    queryFn: async () => (await unwrap(api.GET('/trackers/{id}/scopes', pathOf(id)))).scopes,
  });

export const projectTrackerBindingsQuery = (project: string) =>
  queryOptions({
    queryKey: queryKeys.projectTrackerBindings(project),
    queryFn: async () => (await unwrap(api.GET('/projects/{id}/tracker-bindings', pathOf(project)))).bindings,
  });
