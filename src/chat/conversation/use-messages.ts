import { useInfiniteQuery, useQuery, useQueryClient } from '@tanstack/react-query';
import type { RefObject } from 'react';
import { useEffect, useMemo, useState } from 'react';

import { useSendingMessages } from '@/chat/messages/sending-messages';
import { channelsQuery, forgetOlderPages, messagesQuery } from '@/data/chat/queries';
import type { Channel } from '@/data/chat/records';
import type { ConversationHandle } from '@/ui/components/conversation/conversation-list';
import { useFocused } from '@/ui/hooks/use-on-screen';

import { chatRows, firstUnreadId } from './chat-rows';

/** The conversations on all screens. One may be open twice, as it is opened again from a link on a later screen. */
const open: string[] = [];

/** The loaded messages of a conversation, oldest first, their rows, and where the unread ones began when it was opened. */
export function useMessages(channel: Channel, viewerId: string, list: RefObject<ConversationHandle | null>) {
  const client = useQueryClient();
  useEffect(() => {
    open.push(channel.id);
    return () => {
      open.splice(open.indexOf(channel.id), 1);
      if (!open.includes(channel.id)) forgetOlderPages(client, channel.id);
    };
  }, [client, channel.id]);
  const { data, error, isStale, isRefetching, hasNextPage, isFetchingNextPage, fetchNextPage, refetch } =
    useInfiniteQuery({
      ...messagesQuery(channel.id, () => list.current?.seenFurtherUp() ?? []),
      subscribed: useFocused(),
    });
  // `useMemo` keeps the list's identity: the list goes through all rows again when it gets new ones.
  const messages = useMemo(() => data?.pages.toReversed().flat(), [data]);

  // The cache of an earlier visit shows at once. Where it may lack messages, or their count, the line waits for both.
  const [opened, setOpened] = useState<{ unread: number; firstUnreadId: string | null }>();
  const counts = useQuery({ ...channelsQuery(channel.project_id), staleTime: Infinity, subscribed: !opened });
  const counted = !counts.isFetching && (!counts.isStale || counts.isError);
  if (!opened && messages && !isStale && counted) {
    const { unread } = counts.data?.find(({ id }) => id === channel.id) ?? channel;
    setOpened({ unread, firstUnreadId: firstUnreadId(messages, unread, viewerId) });
  }
  const sending = useSendingMessages(channel.id, viewerId);
  const rows = useMemo(() => chatRows([...(messages ?? []), ...sending], opened), [messages, sending, opened]);

  async function loadOlder() {
    // The newest messages come first: with an older page the conversation would count as read, and they would stay away.
    // The read has no error when the visit ends before its answer.
    if ((isRefetching || isStale) && (await refetch({ cancelRefetch: false })).isStale) return;
    await fetchNextPage({ cancelRefetch: false });
  }

  return {
    messages,
    rows,
    error,
    /** No message is missing among those that are shown, and it is known where the unread ones began. */
    upToDate: opened !== undefined && !isStale,
    /** Missing once the conversation's first message is there. */
    loadOlder: hasNextPage ? loadOlder : undefined,
    loadingOlder: isFetchingNextPage,
  };
}
