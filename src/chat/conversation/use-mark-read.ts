import { useEffect, useRef } from 'react';

import { useMarkChannelRead } from '@/data/chat/changes';
import { useOnScreen } from '@/ui/hooks/use-on-screen';

const TRY_AGAIN_MS = 10_000;

/** Tells the hub that the conversation is read up to this message, while the person can see it. */
export function useMarkRead(channelId: string, newestId: string | undefined, enabled = true) {
  const { mutateAsync } = useMarkChannelRead();
  const onScreen = useOnScreen();
  const marked = useRef<string>(null);

  useEffect(() => {
    if (!enabled || !onScreen || !newestId) return undefined;
    function mark(messageId: string) {
      if (messageId === marked.current) return;
      marked.current = messageId;
      mutateAsync({ channelId, messageId }).catch(() => {
        if (marked.current === messageId) marked.current = null;
      });
    }
    mark(newestId);
    // The interval is for a mark that has failed. Without it the conversation would stay unread until somebody writes
    // again.
    const timer = setInterval(mark, TRY_AGAIN_MS, newestId);
    return () => clearInterval(timer);
  }, [channelId, newestId, enabled, onScreen, mutateAsync]);
}
