import { api } from '@/core/hub/client/api';
import { hubListQuery } from '@/core/hub/client/hub-query';
import { pathOf } from '@/core/hub/client/path-of';
import { queryKeys } from '@/core/hub/query-keys';

export const trackersQuery = hubListQuery(queryKeys.trackers, 'connections', () => api.GET('/trackers'));

export const trackerScopesQuery = (id: string) =>
  hubListQuery(queryKeys.trackerScopes(id), 'scopes', () => api.GET('/trackers/{id}/scopes', pathOf(id)));

export const projectTrackerBindingsQuery = (project: string) =>
  hubListQuery(queryKeys.projectTrackerBindings(project), 'bindings', () =>
    api.GET('/projects/{id}/tracker-bindings', pathOf(project)),
  );
