// An optimistic update: a reaction shows at once, in every copy of its message that the cache holds.
import type { Query } from '@tanstack/react-query';
import { useQueryClient } from '@tanstack/react-query';
import { useCallback } from 'react';

import { queryKeys } from '@/core/hub/query-keys';
import { mapCachedMessages } from '@/data/chat/cached-messages';
import { useReact } from '@/data/chat/changes';
import { withReaction } from '@/data/chat/reactions';
import type { ChatMessage } from '@/data/chat/records';
import { toastFailure } from '@/ui/components/errors';
import { haptic } from '@/ui/components/haptic';

export type ReactTo = (message: ChatMessage, emoji: string, on: boolean) => void;

export function useReactTo(channelId: string, viewerId: string) {
  const client = useQueryClient();
  const { mutateAsync } = useReact(channelId);

  // `useCallback` keeps the function's identity: every row gets it, and would re-render with a new one.
  return useCallback(
    ({ id }: ChatMessage, emoji: string, on: boolean) => {
      const conversation = { queryKey: queryKeys.messages(channelId) };
      const withOwn = (data: unknown, there: boolean) =>
        mapCachedMessages(data, (one) => (one.id === id ? withReaction(one, emoji, viewerId, there) : one));

      const before = new Map(
        client
          .getQueryCache()
          .findAll(conversation)
          .map((query) => [query, query.state.data]),
      );
      const written = new Map([...before].map(([query, data]) => [query, write(query, withOwn(data, on))]));
      haptic('light');

      return mutateAsync({ messageId: id, emoji, on }).catch((error: unknown) => {
        for (const query of client.getQueryCache().findAll(conversation)) {
          const { data } = query.state;
          // If the hub has sent something new meanwhile, only this reaction is undone there.
          write(query, data === written.get(query) ? before.get(query) : withOwn(data, !on));
        }
        void client.invalidateQueries(conversation);
        toastFailure('Not saved', error);
      });
    },
    [client, mutateAsync, channelId, viewerId],
  );
}

/**
 * Gives what the cache's entry holds afterwards. An entry without the message is not written to, since writing would
 * mark it as fresh.
 */
const write = (query: Query, data: unknown) =>
  data === query.state.data ? data : query.setData(data, { manual: true });
