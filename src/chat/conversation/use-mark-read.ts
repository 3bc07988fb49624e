import { useEffect, useRef } from 'react';

import { useMarkChannelRead } from '@/data/chat/changes';
import { useOnScreen } from '@/ui/hooks/use-on-screen';

/** Tells the hub that the conversation is read up to this message, while the person can see it. */
export function useMarkRead(channelId: string, newestId: string | undefined, enabled = true) {
  const { mutateAsync } = useMarkChannelRead();
  const onScreen = useOnScreen();
  const marked = useRef<string>(null);

  useEffect(() => {
    if (!enabled || !onScreen || !newestId || newestId === marked.current) return;
    marked.current = newestId;
    mutateAsync({ channelId, messageId: newestId }).catch(() => {
      // A failure is forgotten, so that the next message tries again.
      if (marked.current === newestId) marked.current = null;
    });
  }, [channelId, newestId, enabled, onScreen, mutateAsync]);
}
