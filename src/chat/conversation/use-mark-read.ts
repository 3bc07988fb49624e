import type { RefObject } from 'react';
import { useEffect, useRef } from 'react';

import { useMarkChannelRead } from '@/data/chat/changes';
import type { ConversationHandle } from '@/ui/components/conversation/conversation-list';
import { useOnScreen } from '@/ui/hooks/use-on-screen';

/** Each new message begins the wait anew. With a longer one nothing would be marked while several people write. */
const LOOK_MS = 100;
const TRY_AGAIN_MS = 10_000;

/** Tells the hub that the conversation is read up to its newest message, once the person has that in sight. */
export function useMarkRead(
  list: RefObject<Pick<ConversationHandle, 'hasReached'> | null>,
  channelId: string,
  newestId: string | undefined,
  enabled = true,
) {
  const { mutateAsync } = useMarkChannelRead();
  const onScreen = useOnScreen();
  const marked = useRef<string>(null);

  useEffect(() => {
    if (!enabled || !onScreen || !newestId) return undefined;
    let timer: ReturnType<typeof setTimeout>;
    function mark(messageId: string) {
      const isMarked = messageId === marked.current;
      const isSeen = isMarked || list.current?.hasReached(messageId);
      // The later tries are for a mark that has failed. Without them the conversation would stay unread until somebody
      // writes again.
      timer = setTimeout(mark, isSeen ? TRY_AGAIN_MS : LOOK_MS, messageId);
      if (isMarked || !isSeen) return;
      marked.current = messageId;
      mutateAsync({ channelId, messageId }).catch(() => {
        if (marked.current === messageId) marked.current = null;
      });
    }
    mark(newestId);
    return () => clearTimeout(timer);
  }, [list, channelId, newestId, enabled, onScreen, mutateAsync]);
}
