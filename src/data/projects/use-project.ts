import { useQuery } from '@tanstack/react-query';

import { projectQuery, projectsQuery } from '@/core/hub/projects/queries';
import type { Project } from '@/core/hub/projects/records';

/** The project as the list of all has it, until it has been read by itself. So its name is there at once. */
export function useProject(id: string): Project | undefined {
  const { data: projects } = useQuery(projectsQuery);
  const { data: project } = useQuery(projectQuery(id));
  return project ?? projects?.find((one) => one.id === id);
}
