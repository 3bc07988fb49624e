import { useQuery } from '@tanstack/react-query';
import { useState } from 'react';

import { projectsQuery } from '@/core/hub/projects/queries';

export const ALL_PROJECTS = '';

export type ProjectFilter = ReturnType<typeof useProjectFilter>;

/**
 * The project to which the list of sessions is narrowed. The tab stays open when the company changes or the person
 * leaves a project. A project that is no longer offered then narrows nothing.
 */
export function useProjectFilter() {
  const [chosen, choose] = useState(ALL_PROJECTS);
  const { data: projects } = useQuery(projectsQuery);
  const own = projects?.filter(({ member }) => member);
  /** Undefined until the projects are known. */
  const offered = own?.length === 1 ? [] : own;
  return { project: offered?.some(({ id }) => id === chosen) ? chosen : ALL_PROJECTS, offered, choose };
}
