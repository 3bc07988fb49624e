import type { QueryClient } from '@tanstack/react-query';

import type { Arrival } from '@/core/hub/changes/arrival';
import { knownUntil } from '@/core/hub/changes/arrival';
import { myId } from '@/core/hub/people/use-my-id';

import { messagesQuery, readMessages, readReplies, repliesQuery } from './queries';
import type { ChatMessage, NewChatMessage } from './records';

/** Finds what the person has posted in a conversation, or under one of its messages, when the answer was lost. */
export function postArrival(
  client: QueryClient,
  channel: string,
  isIt: (message: ChatMessage) => boolean,
  root?: string,
): Arrival<ChatMessage, string> {
  const newest = () =>
    root
      ? client.getQueryData(repliesQuery(channel, root).queryKey)
      : client.getQueryData(messagesQuery(channel).queryKey)?.pages[0];
  const among = (messages: ChatMessage[] = [], since: string) =>
    messages.findLast((one) => one.author_id === myId(client) && one.created_at > since && isIt(one));

  const read = (signal?: AbortSignal) => (root ? readReplies(root, signal) : readMessages(channel, undefined, signal));

  return {
    place: `chat ${channel}`,
    known: async () => knownUntil(newest() ?? (await read())),
    seen: (since) => among(newest(), since),
    find: async (since, signal) => among(await read(signal), since),
  };
}

export const messageArrival = (
  client: QueryClient,
  channel: string,
  { body, attachment_ids = [], thread_root_id: root }: NewChatMessage,
) =>
  postArrival(
    client,
    channel,
    (one) => one.body === body && String(one.files?.map(({ id }) => id) ?? '') === String(attachment_ids),
    root,
  );
