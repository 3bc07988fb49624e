/*
 * Loads the names that an issue's ids stand for: members, labels and milestones, each undefined
 * until its data is there.
 */
import { useQuery } from '@tanstack/react-query';

import { membersQuery } from '@/core/hub/people/queries';
import { labelsQuery, milestonesQuery } from '@/data/issues/queries';
import { useFocused } from '@/ui/hooks/use-on-screen';

import type { IssueLookups } from './field-pickers';

/** Without a project only the members are known. */
export function useIssueLookups(projectId: string | undefined): IssueLookups {
  // Without a project the two queries are disabled, so the fallback id below only completes the
  // call and nothing is fetched for it.
  const when = { enabled: projectId !== undefined, subscribed: useFocused() };
  const { data: members } = useQuery(membersQuery);
  const { data: labels } = useQuery({ ...labelsQuery(projectId ?? ''), ...when });
  const { data: milestones } = useQuery({ ...milestonesQuery(projectId ?? ''), ...when });
  return { members, labels, milestones };
}
