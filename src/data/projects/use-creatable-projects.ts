import { useQuery } from '@tanstack/react-query';

import { projectsQuery } from '@/core/hub/projects/queries';
import type { Project } from '@/core/hub/projects/records';
import { useProjectPermission } from '@/data/access/use-project-permission';

import { canOpen } from './project-access';

export const creatableProjects = (projects: Project[], allowed: (id: string) => boolean) =>
  projects.filter(({ id }) => allowed(id));

/** The projects in which the person may file issues. Until `loaded` some may be missing. */
export function useCreatableProjects(): { projects: Project[]; loaded: boolean } {
  const { data: all } = useQuery(projectsQuery);
  const openable = all?.filter(canOpen) ?? [];
  const allowed = useProjectPermission(openable, 'issue.create');
  return {
    projects: creatableProjects(openable, (id) => allowed.get(id) === true),
    loaded: all !== undefined && allowed.size === openable.length,
  };
}
