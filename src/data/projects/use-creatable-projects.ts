import { useQueries, useQuery } from '@tanstack/react-query';

import { projectsQuery } from '@/core/hub/projects/queries';
import type { Project } from '@/core/hub/projects/records';
import { myPermissionsQuery } from '@/data/access/queries';

import { canOpen } from './project-access';

export const creatableProjects = (projects: Project[], allowed: (id: string) => boolean) =>
  projects.filter(({ id }) => allowed(id));

/** The projects in which the person may file issues. Until `loaded` some may be missing. */
export function useCreatableProjects(): { projects: Project[]; loaded: boolean } {
  const { data: all } = useQuery(projectsQuery);
  const openable = all?.filter(canOpen) ?? [];
  const verdicts = useQueries({
    queries: openable.map(({ id }) => myPermissionsQuery({ level: 'project', id })),
    // What could not be read counts as allowed: the hub decides when the issue is filed.
    combine: (reads) =>
      reads.map(({ data, errorUpdateCount }) => data?.has('issue.create') ?? (errorUpdateCount > 0 || null)),
  });
  const allowed = new Set(openable.filter((_, at) => verdicts[at]).map(({ id }) => id));
  return {
    projects: creatableProjects(openable, (id) => allowed.has(id)),
    loaded: all !== undefined && !verdicts.includes(null),
  };
}
