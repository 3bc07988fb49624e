import { useQueries } from '@tanstack/react-query';

import { myPermissionsQuery } from './queries';

/**
 * For each project, by its id, whether the person has the permission there. Projects of which that is not known yet are
 * missing. A failed read counts as allowed, as the hub checks every request itself.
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
