import { queryOptions, useQuery } from '@tanstack/react-query';

import { api, unwrap } from '@/core/hub/client/api';
import { accessKeys, COMPANY, myPermissionsQuery, scopeQuery } from '../queries';
import type { AccessScope } from '../records';

export const useMyPermissions = () => useQuery(myPermissionsQuery(COMPANY)).data;

export const permissionCatalogQuery = queryOptions({
  queryKey: accessKeys.catalog,
  queryFn: () => unwrap(api.GET('/permissions')),
  staleTime: Infinity,
});

export const memberGrantsQuery = (userId: string) =>
  queryOptions({
    queryKey: accessKeys.grants(userId),
    queryFn: () => unwrap(api.GET('/members/{user_id}/grants', { params: { path: { user_id: userId } } })),
  });

/** Why the member may do something there or not. */
export const memberAccessQuery = (userId: string, scope: AccessScope) =>
  queryOptions({
    queryKey: accessKeys.explain(userId, scope),
    queryFn: async () => {
      const params = { path: { user_id: userId }, query: scopeQuery(scope) };
      return (await unwrap(api.GET('/members/{user_id}/access', { params }))).decisions;
    },
  });

/** What was changed of a member's access, or of everybody's. */
export const accessLogQuery = (userId?: string) =>
  queryOptions({
    queryKey: accessKeys.log(userId),
    queryFn: async () => {
      const query = userId ? { user_id: userId, limit: 50 } : { limit: 100 };
      return (await unwrap(api.GET('/access-log', { params: { query } }))).entries;
    },
  });
