// An optimistic update: a reaction shows at once, in every copy of its message that the cache holds.
import { useQueryClient } from '@tanstack/react-query';
import { useCallback } from 'react';

import { readMessage, useReact } from '@/data/chat/changes';
import { changeMessage } from '@/data/chat/queries';
import { withReaction } from '@/data/chat/reactions';
import type { ChatMessage } from '@/data/chat/records';
import { toastFailure } from '@/ui/components/feedback/errors';
import { haptic } from '@/ui/components/keys/haptic';

export type ReactTo = (message: ChatMessage, emoji: string, on: boolean) => void;

export function useReactTo(channelId: string, viewerId: string) {
  const client = useQueryClient();
  const { mutateAsync } = useReact(channelId);

  // `useCallback` keeps the function's identity: every row gets it, and would re-render with a new one.
  return useCallback(
    (message: ChatMessage, emoji: string, on: boolean) => {
      const show = (there: boolean) =>
        changeMessage(client, message, (one) => withReaction(one, emoji, viewerId, there));
      show(on);
      haptic('light');
      return mutateAsync({ messageId: message.id, emoji, on }).catch((error: unknown) => {
        show(!on);
        readMessage(client, channelId, message.id);
        toastFailure('Not saved', error);
      });
    },
    [client, mutateAsync, channelId, viewerId],
  );
}
