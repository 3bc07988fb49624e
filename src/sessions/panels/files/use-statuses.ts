import { useQuery } from '@tanstack/react-query';

import { threadDiffQuery } from '@/core/hub/threads/queries';
import { useFocused } from '@/ui/hooks/use-on-screen';

/** The status of each file with an uncommitted change, by its path. */
export function useStatuses(id: string, repo: string): ReadonlyMap<string, string> {
  const files = useQuery({ ...threadDiffQuery(id, 'uncommitted', repo), subscribed: useFocused() }).data?.files;
  return new Map(files?.map(({ path, status }) => [path, status]));
}
