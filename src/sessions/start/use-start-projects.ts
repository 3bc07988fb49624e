import { useQuery } from '@tanstack/react-query';

import { projectsQuery } from '@/core/hub/projects/queries';
import { useProjectPermission } from '@/data/access/use-project-permission';

import { allAnswered, startableProjects } from './start-project';

/** The person's projects, and those of them in which they may start sessions. No data until all that is known. */
export function useStartProjects() {
  const { data: all, error } = useQuery(projectsQuery);
  const mine = all?.filter(({ member }) => member) ?? [];
  const answers = useProjectPermission(mine, 'session.start');
  const known = all && allAnswered(mine, answers);
  return { data: known ? { all, mine, startable: startableProjects(mine, answers) } : undefined, error };
}
