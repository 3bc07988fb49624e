import { useInfiniteQuery } from '@tanstack/react-query';
import { useMemo, useState } from 'react';

import { messagesQuery } from '@/data/chat/queries';
import type { Channel } from '@/data/chat/records';
import { useFocused } from '@/ui/hooks/use-on-screen';

import { chatRows, firstUnreadId } from './chat-rows';

/** The loaded messages of a conversation, oldest first, their rows, and where the unread ones began when it was opened. */
export function useMessages(channel: Channel, viewerId: string) {
  const { data, error, isStale, isRefetching, hasNextPage, isFetchingNextPage, fetchNextPage } = useInfiniteQuery({
    ...messagesQuery(channel.id),
    subscribed: useFocused(),
  });
  // Both by hand: new rows make the list go through all of them again, which only new messages are worth.
  const messages = useMemo(() => data?.pages.toReversed().flat(), [data]);

  const [unread] = useState(channel.unread);
  const [firstUnread, setFirstUnread] = useState<string | null>();
  // The list of an earlier visit shows at once, but lacks the very messages that are unread.
  if (firstUnread === undefined && messages && !isStale) setFirstUnread(firstUnreadId(messages, unread, viewerId));
  const rows = useMemo(
    () => chatRows(messages ?? [], { firstUnreadId: firstUnread, unread }),
    [messages, firstUnread, unread],
  );

  async function loadOlder() {
    // A refetch brings the newest messages: it is waited for, not broken off.
    if (isRefetching) await fetchNextPage({ cancelRefetch: false });
    await fetchNextPage({ cancelRefetch: false });
  }

  return {
    messages,
    rows,
    error,
    /** Undefined until it is known. */
    firstUnread,
    /** Missing once the first message is there. */
    loadOlder: hasNextPage ? loadOlder : undefined,
    loadingOlder: isFetchingNextPage,
  };
}
