import { useQuery } from '@tanstack/react-query';

import { projectsQuery } from '@/core/hub/projects/queries';

/** Looks up the key of a project by its id. Nothing for a session without one, or whose project is not known. */
export function useProjectKey() {
  const { data: projects = [] } = useQuery(projectsQuery);
  const keys = new Map(projects.map(({ id, key }) => [id, key]));
  return (projectId: string | undefined) => (projectId === undefined ? undefined : keys.get(projectId));
}
