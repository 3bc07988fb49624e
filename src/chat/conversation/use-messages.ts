import { notifyManager, useInfiniteQuery, useQueryClient } from '@tanstack/react-query';
import { useMemo, useState, useSyncExternalStore } from 'react';

import { queryKeys } from '@/core/hub/query-keys';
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

  // What an earlier visit has left shows at once, but lacks the very messages that are unread, and their count.
  const [opened, setOpened] = useState<{ unread: number; firstUnreadId: string | null }>();
  const counted = useCounted(channel, opened !== undefined);
  if (!opened && messages && !isStale && counted) {
    const { unread } = channel;
    setOpened({ unread, firstUnreadId: firstUnreadId(messages, unread, viewerId) });
  }
  const rows = useMemo(() => chatRows(messages ?? [], opened), [messages, opened]);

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
    firstUnread: opened?.firstUnreadId,
    /** Missing once the first message is there. */
    loadOlder: hasNextPage ? loadOlder : undefined,
    loadingOlder: isFetchingNextPage,
  };
}

/** Whether the list that counts its unread messages has been read. Nobody asks any more once that is `known`. */
function useCounted({ project_id }: Channel, known: boolean) {
  const client = useQueryClient();
  const list = { queryKey: queryKeys.channelList(project_id) };
  return useSyncExternalStore(
    // In one go with what the list has brought.
    (changed) => (known ? () => {} : client.getQueryCache().subscribe(notifyManager.batchCalls(changed))),
    () => known || client.isFetching(list) === 0,
  );
}
