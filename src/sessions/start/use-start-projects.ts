import { useQueries, useQuery } from '@tanstack/react-query';

import { projectsQuery } from '@/core/hub/projects/queries';
import { myPermissionsQuery } from '@/data/access/queries';

import { allAnswered, startableProjects } from './start-project';

/** The person's projects, and those of them in which they may start sessions. No data until all that is known. */
export function useStartProjects() {
  const { data: all, error } = useQuery(projectsQuery);
  const mine = all?.filter(({ member }) => member) ?? [];
  const verdicts = useQueries({
    queries: mine.map(({ id }) => myPermissionsQuery({ level: 'project', id })),
    // What could not be read counts as allowed: the hub decides at the start.
    combine: (reads) =>
      reads.map(({ data, errorUpdateCount }) => data?.has('session.start') ?? (errorUpdateCount > 0 || null)),
  });
  const answers = new Map(mine.flatMap(({ id }, at) => (verdicts[at] === null ? [] : [[id, !!verdicts[at]]])));
  const known = all && allAnswered(mine, answers);
  return { data: known ? { all, mine, startable: startableProjects(mine, answers) } : undefined, error };
}
