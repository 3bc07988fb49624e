import { useQuery } from '@tanstack/react-query';
import { useState } from 'react';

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

/** The forms for a new issue ask about all projects. Where there are no more than these, they find the answers read. */
const FIRST_ASKED = 20;

/** Whether there is any such project. Mostly one of the first will do, and in a large company there are hundreds. */
export function useCanFile(): boolean {
  const { data: all = [] } = useQuery(projectsQuery);
  const [asked, setAsked] = useState(FIRST_ASKED);
  const allowed = useProjectPermission(all.filter(canOpen).slice(0, asked), 'issue.create');
  const can = [...allowed.values()].includes(true);
  if (!can && allowed.size === asked) setAsked(2 * asked);
  return can;
}
