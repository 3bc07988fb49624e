import { latestFailure } from '@/core/hub/changes/latest-failure';
import { usePushThread } from '@/core/hub/threads/changes';
import { useSyncThread } from '@/data/sessions/changes';
import { showToast } from '@/ui/components/feedback/toasts';
import { useOnce } from '@/ui/hooks/use-once';

import { pushedText, syncedText } from './git-rows';

/** Push and sync. A success is told in a toast, a failure stays in `error` until one of them has succeeded. */
export function useGitRun(threadId: string, repo: string) {
  const { mutateAsync: pushAsync, ...pushed } = usePushThread(threadId, repo);
  const { mutateAsync: syncAsync, ...synced } = useSyncThread(threadId, repo);
  const [push, pushing] = useOnce(async () => showToast(pushedText((await pushAsync()).branch), 'success'));
  const [sync, syncing] = useOnce(async () => showToast(syncedText(await syncAsync()), 'success'));
  return { push, pushing, sync, syncing, error: latestFailure(pushed, synced) };
}
