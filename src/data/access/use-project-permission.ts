import { useQueries } from '@tanstack/react-query';

import { myPermissionsQuery } from './queries';

/**
 * By the id of each project, whether the person has the permission there. It lacks those that are not known yet.
 * What could not be read counts as allowed: the hub decides when it comes to it.
 */
export function useProjectPermission(
  projects: readonly { id: string }[],
  permission: string,
): ReadonlyMap<string, boolean> {
  const verdicts = useQueries({
    queries: projects.map(({ id }) => myPermissionsQuery({ level: 'project', id })),
    combine: (reads) =>
      reads.map(({ data, errorUpdateCount }) => data?.has(permission) ?? (errorUpdateCount > 0 || null)),
  });
  return new Map(projects.flatMap(({ id }, at) => (verdicts[at] === null ? [] : [[id, !!verdicts[at]]])));
}
