import { useQuery } from '@tanstack/react-query';
import { useState } from 'react';

import { projectsQuery } from '@/core/hub/projects/queries';

export const ALL_PROJECTS = '';

export type ProjectFilter = ReturnType<typeof useProjectFilter>;

/**
 * The project to which the sessions are narrowed. The tab outlives a change of company and a project that the person
 * leaves: what is no longer offered narrows nothing.
 */
export function useProjectFilter() {
  const [chosen, choose] = useState(ALL_PROJECTS);
  const { data: projects = [] } = useQuery(projectsQuery);
  const own = projects.filter(({ member }) => member);
  const offered = own.length > 1 ? own : [];
  return { project: offered.some(({ id }) => id === chosen) ? chosen : ALL_PROJECTS, offered, choose };
}
