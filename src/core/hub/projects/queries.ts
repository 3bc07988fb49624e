import { queryOptions } from '@tanstack/react-query';

import { api, unwrap } from '@/core/hub/client/api';
import { hubListQuery, hubQuery } from '@/core/hub/client/hub-query';
import { pathOf } from '@/core/hub/client/path-of';
import { queryKeys } from '@/core/hub/query-keys';

export const projectsQuery = hubListQuery(queryKeys.projects, 'projects', () => api.GET('/projects'));

export const projectQuery = (id: string) =>
  hubQuery(queryKeys.project(id), () => api.GET('/projects/{id}', pathOf(id)));

export const fetchMembers = (id: string) => unwrap(api.GET('/projects/{id}/members', pathOf(id)));

/** The ids of the project's members. */
export const projectMembersQuery = (id: string) =>
  queryOptions({
    queryKey: queryKeys.projectMembers(id),
    queryFn: async () => (await fetchMembers(id)).user_ids,
  });
