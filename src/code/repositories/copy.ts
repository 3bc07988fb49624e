// The hub's copy of a repository, which every pane but the activity waits for.
import { useQuery } from '@tanstack/react-query';
import type { ReactElement } from 'react';

import { repositoryQuery } from '@/data/repositories/queries';
import type { Repository } from '@/data/repositories/records';
import type { Read } from '@/ui/components/feedback/query-states';

export interface Copy {
  id: string;
  repository: Repository | undefined;
  error: Error | null;
  /** The branch on show; empty while there is none. */
  ref: string;
  /** Whether the hub can be asked for what the branch holds. */
  ready: boolean;
  refetch: () => unknown;
}

export function useCopy(id: string, chosenBranch: string): Copy {
  const { data: repository, error, refetch } = useQuery(repositoryQuery(id));
  const ref = chosenBranch || repository?.default_branch || '';
  return { id, repository, error, ref, ready: repository?.copy_state === 'ready' && ref !== '', refetch };
}

/** Reads the repository again, and the pane once it may: `refetch` would ask the hub even for a query that waits. */
export const refreshPane = (copy: Copy, refetch: () => unknown) => [copy.refetch(), copy.ready && refetch()];

/** A pane's list. While it waits for the copy it is neither loading nor empty: it shows nothing. */
export function paneList<Value>(
  copy: Copy,
  { data, error, refetch }: Read<Value[]> & { refetch: () => unknown },
  empty?: ReactElement,
) {
  return {
    read: copy.ready ? { data, error } : { data: [], error: null },
    empty: copy.ready ? empty : undefined,
    onRefresh: () => refreshPane(copy, refetch),
  };
}
