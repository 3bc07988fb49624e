import { useQueryClient } from '@tanstack/react-query';
import { useEffect, useRef } from 'react';

import { refreshKeys } from '@/core/hub/changes/use-change';
import { useUpdateThread } from '@/core/hub/threads/changes';
import { threadKeys } from '@/core/hub/threads/queries';
import { usageKeys } from '@/core/hub/usage/queries';
import type { Thread } from '@/core/session/thread';
import { quietly } from '@/lib/quietly';
import { whenIdle } from '@/lib/when-idle';
import { sessionWatch } from '@/shell/notifications/session-watch';
import { useFocused, useOnScreen } from '@/ui/hooks/use-on-screen';

const TRY_AGAIN_MS = 10_000;

/**
 * What happens while somebody looks at a session: it raises no notices, it counts as read, and what depends on its
 * state stays fresh. Gives a function to call before the person marks it unread, so that it stays unread.
 */
export function useViewing(id: string, thread: Thread | undefined) {
  const client = useQueryClient();
  // The person has not asked for this change, so they are not told when it fails.
  const { mutateAsync: update } = useUpdateThread(id, null);
  const { state, unread } = thread ?? {};

  const focused = useFocused();
  useEffect(() => {
    if (!focused) return;
    sessionWatch.viewing = id;
    return () => {
      if (sessionWatch.viewing === id) sessionWatch.viewing = null;
    };
  }, [id, focused]);

  const onScreen = useOnScreen();
  const keptUnread = useRef(false);
  useEffect(() => {
    if (!unread || !onScreen) return undefined;
    const markRead = () =>
      !keptUnread.current && void quietly('mark a session as read', () => update({ unread: false }));
    markRead();
    const timer = setInterval(markRead, TRY_AGAIN_MS);
    return () => clearInterval(timer);
  }, [unread, onScreen, update]);

  // Marking as read can wait until the conversation is there.
  useEffect(() => {
    const refresh = () => void refreshKeys(client, [threadKeys.diff(id, 'uncommitted'), usageKeys.limitWait(id)]);
    return state ? whenIdle(refresh) : undefined;
  }, [client, id, state]);

  return () => {
    keptUnread.current = true;
  };
}
