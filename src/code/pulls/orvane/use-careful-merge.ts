// The call that merges names no commit, so the hub cannot refuse one that was pushed after the person had read the
// changes. The phone looks once more itself, right before it asks.
import type { QueryClient } from '@tanstack/react-query';
import { useQueryClient } from '@tanstack/react-query';
import { useEffect, useRef, useState } from 'react';

import { useMergeOrvanePull } from '@/data/pulls/orvane/changes';
import { orvanePullChangesQuery, orvanePullQuery } from '@/data/pulls/orvane/queries';
import type { OrvanePull } from '@/data/pulls/orvane/records';
import { shortSha } from '@/data/repositories/words';
import { toastFailure } from '@/ui/components/feedback/errors';
import { showToast } from '@/ui/components/feedback/toasts';
import { useOnce } from '@/ui/hooks/use-once';

interface Shown {
  pull?: OrvanePull;
  /** Missing while the changes have not been read. */
  diff?: string;
}

/** Reads into the cache, so that the screen shows what is new. */
async function hasChanged(client: QueryClient, id: string, seen: Shown): Promise<boolean> {
  const afresh = { staleTime: 0, retry: false };
  const [pull, changes] = await Promise.all([
    client.fetchQuery({ ...orvanePullQuery(id), ...afresh }),
    seen.diff === undefined ? undefined : client.fetchQuery({ ...orvanePullChangesQuery(id), ...afresh }),
  ]);
  // A diff may be cut short. A push to what it leaves out changes only the time.
  return changes?.diff !== seen.diff || pull.updated_at !== seen.pull?.updated_at;
}

/** What was on show when the question opened. Whatever was still loading then counts as it first arrives. */
function useSeen(asking: boolean, shown: Shown): Shown {
  const [seen, setSeen] = useState<Shown>({});
  const next = asking ? { pull: seen.pull ?? shown.pull, diff: seen.diff ?? shown.diff } : {};
  if (next.pull !== seen.pull || next.diff !== seen.diff) setSeen(next);
  return next;
}

/** `question` is the sheet that asks. It closes whether the merge has worked or not. */
export function useCarefulMerge(id: string, shown: Shown, question: { open: boolean; onClose: () => void }) {
  const { open: asking, onClose } = question;
  const client = useQueryClient();
  const { mutateAsync, reset, error } = useMergeOrvanePull(id);
  const seen = useSeen(asking, shown);
  const [changed, setChanged] = useState(false);

  // "Not now" still counts while the phone is looking.
  const wanted = useRef(false);
  useEffect(() => {
    wanted.current = asking;
    return () => void (wanted.current = false);
  }, [asking]);

  const send = () =>
    mutateAsync().then(
      ({ base, merged_sha }) => showToast(`Merged: ${base} is on ${shortSha(merged_sha)}`, 'success'),
      () => {},
    );

  const [merge, merging] = useOnce(async () => {
    reset();
    setChanged(false);
    await hasChanged(client, id, seen).then(
      (moved) => (moved ? setChanged(true) : wanted.current && send()),
      (failure) => toastFailure('Not merged', failure),
    );
    onClose();
  });

  return { merge, merging, error, changed };
}
