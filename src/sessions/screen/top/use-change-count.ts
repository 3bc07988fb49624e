import type { UseQueryResult } from '@tanstack/react-query';
import { useQueries } from '@tanstack/react-query';

import { threadDiffQuery } from '@/core/hub/threads/queries';
import type { ThreadDiff } from '@/core/hub/threads/records';
import type { Thread } from '@/core/session/thread';
import { sum } from '@/lib/sum';
import { useFocused } from '@/ui/hooks/use-on-screen';

import type { DiffTally } from '../session-facts';
import { changeCount } from '../session-facts';

const CHANGES_FRESH_MS = 15_000;

/** How much a session has changed and not committed, in all of its repositories. */
export function useChangeCount(id: string, thread: Thread | undefined) {
  const repos = thread?.repos.map(({ name }) => name) ?? [];
  return useQueries({
    // Only where there are several does the hub have to be told which one is meant.
    queries: (repos.length > 1 ? repos : ['']).map((repo) => ({
      ...threadDiffQuery(id, 'uncommitted', repo),
      staleTime: CHANGES_FRESH_MS,
      select: tallyOf,
      enabled: Boolean(thread?.work_dir) && thread?.state !== 'offline',
    })),
    subscribed: useFocused(),
    combine: totalOf,
  });
}

const tallyOf = ({ diff, files }: ThreadDiff) => changeCount(diff, files.length);

function totalOf(reads: UseQueryResult<DiffTally>[]): DiffTally | undefined {
  if (reads.some(({ isLoading }) => isLoading)) return undefined;
  const total = (part: keyof DiffTally) => sum(reads.map(({ data }) => data?.[part] ?? 0));
  return { files: total('files'), added: total('added'), removed: total('removed') };
}
