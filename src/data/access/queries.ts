/*
 * Reads the roles and the person's permissions from the hub and caches them per scope. A scope
 * takes two paths: its level and id become part of the cache key, and the same pair becomes the
 * query parameter of the request. The hook builds on that query and turns the cached set into a
 * yes or no.
 */
import { queryOptions, useQuery } from '@tanstack/react-query';

import { api, unwrap } from '@/core/hub/client/api';
import { hubListQuery } from '@/core/hub/client/hub-query';

import type { AccessScope, PermissionSet, ScopeQuery } from './records';

/** Every key of this area begins with it. */
export const ACCESS = 'access';

export const accessKeys = {
  all: [ACCESS],
  catalog: [ACCESS, 'catalog'],
  roles: [ACCESS, 'roles'],
  // Level and id both belong in the key, or the answers of two scopes would overwrite each other.
  // The company gives an empty id: access, mine, company, "".
  mine: (scope: AccessScope) => [ACCESS, 'mine', scope.level, scopeId(scope)],
  grants: (userId: string) => [ACCESS, 'grants', userId],
  explain: (userId: string, scope: AccessScope) => [ACCESS, 'explain', userId, scope.level, scopeId(scope)],
  log: (userId?: string) => [ACCESS, 'log', userId ?? 'all'],
} as const;

export const COMPANY: AccessScope = { level: 'company' };

export const scopeId = ({ id = '' }: AccessScope) => id;

/**
 * A project with the id "gauge" becomes { project_id: 'gauge' }. The company is asked for by
 * sending neither parameter.
 */
export const scopeQuery = ({ level, id }: AccessScope): ScopeQuery =>
  level === 'company' ? {} : { [`${level}_id`]: id };

/** What the person may do there. */
export const myPermissionsQuery = (scope: AccessScope) =>
  queryOptions({
    queryKey: accessKeys.mine(scope),
    queryFn: async (): Promise<PermissionSet> =>
      new Set((await unwrap(api.GET('/me/permissions', { params: { query: scopeQuery(scope) } }))).permissions),
  });

export const rolesQuery = hubListQuery(accessKeys.roles, 'roles', () => api.GET('/roles'));

/** Gives the test for a permission. `fallback` is its answer while the person's permissions are not known. */
export function useCan(scope = COMPANY, fallback = false) {
  const { data: permissions } = useQuery(myPermissionsQuery(scope));
  // The fallback steps in only while there is no set at all. Once one is read, a missing
  // permission is a plain false, even with a fallback of true.
  return (permission: string) => permissions?.has(permission) ?? fallback;
}
