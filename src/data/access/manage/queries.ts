/*
 * Reads access data from the hub: the viewer's own permissions, the catalog of permissions, and
 * the grants, decisions and log of members. The member queries build key and request from the same
 * arguments, so the two must change together.
 */
import { useQuery } from '@tanstack/react-query';

import { api } from '@/core/hub/client/api';
import { hubListQuery, hubQuery } from '@/core/hub/client/hub-query';
import { accessKeys, COMPANY, myPermissionsQuery, scopeQuery } from '../queries';
import type { AccessScope } from '../records';

/**
 * Undefined until the first answer is there, so callers must allow for that.
 */
export const useMyPermissions = () => useQuery(myPermissionsQuery(COMPANY)).data;

/**
 * The catalog never goes stale by age, only when it is invalidated.
 */
export const permissionCatalogQuery = hubQuery(accessKeys.catalog, () => api.GET('/permissions'), {
  staleTime: Infinity,
});

export const memberGrantsQuery = (userId: string) =>
  hubQuery(accessKeys.grants(userId), () =>
    api.GET('/members/{user_id}/grants', { params: { path: { user_id: userId } } }),
  );

/** Why the member may do something there or not. */
export const memberAccessQuery = (userId: string, scope: AccessScope) =>
  hubListQuery(accessKeys.explain(userId, scope), 'decisions', () =>
    api.GET('/members/{user_id}/access', { params: { path: { user_id: userId }, query: scopeQuery(scope) } }),
  );

/** What was changed of a member's access, or of everybody's. */
export const accessLogQuery = (userId?: string) =>
  hubListQuery(accessKeys.log(userId), 'entries', () =>
    api.GET('/access-log', { params: { query: userId ? { user_id: userId, limit: 50 } : { limit: 100 } } }),
  );
