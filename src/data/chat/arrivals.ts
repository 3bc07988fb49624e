import type { QueryClient } from '@tanstack/react-query';

import { api, unwrap } from '@/core/hub/client/api';
import { myId } from '@/core/hub/people/use-my-id';
import type { Arrival } from '@/core/hub/post-once';

import { MESSAGE_PAGE_SIZE, messagesQuery, repliesQuery } from './queries';
import type { ChatMessage, NewChatMessage } from './records';

/** Finds a message whose answer was lost. */
export function messageArrival(
  client: QueryClient,
  channel: string,
  { body, attachment_ids = [], thread_root_id: root }: NewChatMessage,
): Arrival<ChatMessage, string | undefined> {
  const known = root
    ? client.getQueryData(repliesQuery(channel, root).queryKey)
    : client.getQueryData(messagesQuery(channel).queryKey)?.pages[0];
  const viewerId = myId(client);

  async function find(since: string, signal?: AbortSignal) {
    const { messages } = await (root
      ? unwrap(api.GET('/messages/{id}/replies', { params: { path: { id: root } }, signal }))
      : unwrap(
          api.GET('/channels/{id}/messages', {
            params: { path: { id: channel }, query: { limit: MESSAGE_PAGE_SIZE } },
            signal,
          }),
        ));
    return messages.findLast(
      (one) =>
        one.author_id === viewerId &&
        one.created_at > since &&
        one.body === body &&
        String(one.files?.map(({ id }) => id) ?? '') === String(attachment_ids),
    );
  }

  // An empty conversation is known too.
  return { place: `chat ${channel}`, since: known && (known.at(-1)?.created_at ?? ''), find };
}
