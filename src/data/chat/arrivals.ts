import type { QueryClient } from '@tanstack/react-query';

import type { Arrival } from '@/core/hub/changes/arrival';
import { ARRIVED, knownUntil, lasting, newIn } from '@/core/hub/changes/arrival';
import { myId } from '@/core/hub/people/use-my-id';

import { channelNameHint } from './conversations';
import { channelsQuery, messagesQuery, readMessages, readReplies, repliesQuery } from './queries';
import type { ChatMessage, NewChannel, NewChatMessage, NewGroupChat } from './records';

/** Finds what the person has posted in a conversation, or under one of its messages, when the answer was lost. */
function postArrival(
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
    address: `chat ${channel}`,
    known: async () => knownUntil(newest() ?? (await read())),
    seen: (since) => among(newest(), since),
    find: async (since, signal) => among(await read(signal), since),
  };
}

export const messageArrival = lasting(
  'chat message',
  (client, channel: string, { body, attachment_ids = [], thread_root_id: root }: NewChatMessage) =>
    postArrival(
      client,
      channel,
      (one) => one.body === body && String(one.files?.map(({ id }) => id) ?? '') === String(attachment_ids),
      root,
    ),
);

export const sessionInChatArrival = lasting('session in a chat', (client, channel: string, session: string) =>
  postArrival(client, channel, ({ cards }) => !!cards?.some(({ id }) => id === session)),
);

/** The hub chooses the words about a mail. */
export const mailInChatArrival = lasting('mail in a chat', (client, channel: string): Arrival<void, string> => {
  const { address, known, find } = postArrival(client, channel, () => true);
  return { address, known, find: async (since, signal) => ((await find(since, signal)) ? ARRIVED : undefined) };
});

export const channelArrival = lasting('channel', (client, made: Partial<NewChannel & NewGroupChat>) =>
  newIn(client, channelsQuery(made.project_id), ({ name, member_ids }) => {
    const sameName = channelNameHint(name) === channelNameHint(made.name);
    return sameName && (made.user_ids ?? []).every((id) => member_ids?.includes(id));
  }),
);
