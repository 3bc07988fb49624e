import { queryOptions } from '@tanstack/react-query';

import { api, unwrap } from '@/core/hub/client/api';
import { pathOf } from '@/core/hub/client/path-of';
import { queryKeys } from '@/core/hub/query-keys';

export const projectsQuery = queryOptions({
  queryKey: queryKeys.projects,
  queryFn: async () => (await unwrap(api.GET('/projects'))).projects,
});

export const projectQuery = (id: string) =>
  queryOptions({
    queryKey: queryKeys.project(id),
    queryFn: () => unwrap(api.GET('/projects/{id}', pathOf(id))),
  });

export const fetchMembers = (id: string) => unwrap(api.GET('/projects/{id}/members', pathOf(id)));

/** The ids of the project's members. */
export const projectMembersQuery = (id: string) =>
  queryOptions({
    queryKey: queryKeys.projectMembers(id),
    queryFn: async () => (await fetchMembers(id)).user_ids,
  });
