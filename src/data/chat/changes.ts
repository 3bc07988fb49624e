import type { QueryClient } from '@tanstack/react-query';
import { useRef } from 'react';

import { ARRIVED } from '@/core/hub/changes/arrival';
import { useChange } from '@/core/hub/changes/use-change';
import { api, unwrap } from '@/core/hub/client/api';
import { SENT_SURELY } from '@/core/hub/client/hub-client';
import { pathOf } from '@/core/hub/client/path-of';
import { queryKeys } from '@/core/hub/query-keys';

import { channelArrival, messageArrival, sessionInChatArrival } from './arrivals';
import type { ReadMark } from './queries';
import { channelListsWith, channelsQuery, messageQuery, READ_MARK, showMessage } from './queries';
import type { ReactionCall } from './reactions';
import { REACTION_CALL } from './reactions';
import type { Channel, InboxRecord, NewChannel, NewChatMessage, NewGroupChat } from './records';

const memberKeys = (channel: string) => [queryKeys.channelMembers(channel), queryKeys.channels];

export const useCreateMessage = (channel: string) =>
  useChange({
    send: (body: NewChatMessage) => api.POST('/channels/{id}/messages', { ...pathOf(channel), body }),
    arrival: (client, message) => messageArrival(client, channel, message),
    failure: 'Not sent',
    onSuccess: (message, _sent, client) => showMessage(client, message),
  });

export const useUpdateMessage = () =>
  useChange({
    send: ({ id, body }: { id: string; body: string }) =>
      api.PATCH('/messages/{id}', { ...pathOf(id), body: { body } }),
    onSuccess: (message, _edit, client) => showMessage(client, message),
  });

export const readMessage = (client: QueryClient, channel: string, id: string) =>
  void client.prefetchQuery({ ...messageQuery(channel, id), staleTime: 0 });

export const useDeleteMessage = (channel: string) =>
  useChange({
    send: (id: string) => api.DELETE('/messages/{id}', pathOf(id)),
    onSuccess: (_answer, id, client) => readMessage(client, channel, id),
  });

/** Marks the conversation as read up to this message, which is included. */
export const useMarkChannelRead = () =>
  useChange({
    key: READ_MARK,
    send: ({ channelId, messageId }: ReadMark) =>
      api.PUT('/channels/{id}/read', { ...pathOf(channelId), body: { message_id: messageId } }),
    failure: null,
    refresh: ({ channelId }, client) => countsOf(client, channelId),
  });

/** Where the conversation's unread messages are counted, and the mentions among them. */
export function countsOf(client: QueryClient, channelId: string) {
  const inboxes = client.getQueriesData<InboxRecord>({ queryKey: queryKeys.inbox });
  const hasMentions =
    client.isFetching({ queryKey: queryKeys.inbox }) > 0 ||
    inboxes.some(([, inbox]) => inbox?.mentions.some(({ channel }) => channel.id === channelId));
  return [...channelListsWith(client, channelId), ...(hasMentions ? [queryKeys.inbox] : [])];
}

/** Opens the direct conversation with these people, the old one when there is one. */
export const useOpenDirectMessage = () =>
  useChange({
    send: (userIds: string[]) => api.POST('/dms', { body: { user_ids: userIds }, ...SENT_SURELY }),
    arrival: 'The same people have one conversation.',
    failure: 'Not made',
    refresh: [queryKeys.channels],
  });

export const useAddChannelMember = (channel: string) =>
  useChange({
    send: (userId: string) =>
      api.PUT('/channels/{id}/members/{user_id}', { params: { path: { id: channel, user_id: userId } } }),
    refresh: memberKeys(channel),
  });

export const useRemoveChannelMember = (channel: string) =>
  useChange({
    send: (userId: string) =>
      api.DELETE('/channels/{id}/members/{user_id}', { params: { path: { id: channel, user_id: userId } } }),
    refresh: memberKeys(channel),
  });

export const useReact = (channel: string) =>
  useChange({
    key: REACTION_CALL,
    send: ({ messageId, emoji, on }: ReactionCall) =>
      api.POST('/messages/{id}/reactions', { ...pathOf(messageId), body: { emoji, on }, ...SENT_SURELY }),
    arrival: 'It sets whether the reaction is there.',
    onSuccess: (_answer, { messageId }, client) => readMessage(client, channel, messageId),
  });

export const useCreateGroupChat = () =>
  useChange({
    send: (body: NewGroupChat) => api.POST('/groups', { body }),
    arrival: channelArrival,
    failure: 'Not made',
    refresh: [queryKeys.channels],
  });

interface ChannelWithMembers {
  body: NewChannel;
  /** Only a private channel has members of its own. */
  memberIds: string[];
}

export function useCreateChannelWith() {
  /** A channel that was made, but did not get all its members. Another try goes on with it, and makes no second one. */
  const unfinished = useRef<{ asked: string; channel: Channel }>(null);
  return useChange({
    async run({ body, memberIds }: ChannelWithMembers, client, once) {
      const asked = JSON.stringify(body);
      const made = unfinished.current;
      const make = () => unwrap(api.POST('/channels', { body }));
      const channel = made?.asked === asked ? made.channel : await once(channelArrival(client, body), body, make);
      unfinished.current = { asked, channel };
      // The members are added one after another. The first refusal ends that, and those who were added stay.
      for (const user_id of body.private ? memberIds : []) {
        await unwrap(api.PUT('/channels/{id}/members/{user_id}', { params: { path: { id: channel.id, user_id } } }));
      }
      unfinished.current = null;
      return channel;
    },
    failure: 'Not made',
    refresh: [queryKeys.channels],
  });
}

export const useRenameChannel = (channel: string) =>
  useChange({
    send: (name: string) => api.PATCH('/channels/{id}', { ...pathOf(channel), body: { name } }),
    refresh: [queryKeys.channels],
  });

export const useLeaveChannel = ({ id: channel, project_id }: Pick<Channel, 'id' | 'project_id'>) =>
  useChange({
    send: () => api.POST('/channels/{id}/leave', pathOf(channel)),
    arrival: (client) => ({
      address: `leave ${channel}`,
      known: () => null,
      async find() {
        const channels = await client.fetchQuery({ ...channelsQuery(project_id), staleTime: 0, retry: false });
        return channels.some(({ id }) => id === channel) ? undefined : ARRIVED;
      },
    }),
    failure: 'Not left',
    refresh: [queryKeys.channels],
  });

/** Lets the members of the conversation read a session that was named there, or ends that. */
export const useShareSession = (channel: string) =>
  useChange({
    send: ({ threadId, shared }: { threadId: string; shared: boolean }) => {
      const params = { path: { id: channel, thread_id: threadId } };
      const path = '/channels/{id}/sessions/{thread_id}';
      return shared ? api.PUT(path, { params }) : api.DELETE(path, { params });
    },
    refresh: [queryKeys.messages(channel)],
    wait: false,
  });

/** Posts a session into a conversation, where the members can read it from then on. */
export const useShareSessionTo = () =>
  useChange({
    send: ({ channelId, threadId, note }: { channelId: string; threadId: string; note: string }) =>
      api.POST('/channels/{id}/messages', {
        ...pathOf(channelId),
        body: { body: note.trim(), refs: [{ kind: 'session', id: threadId }], share_sessions: true },
      }),
    arrival: (client, { channelId, threadId }) => sessionInChatArrival(client, channelId, threadId),
    failure: 'Not shared',
    refresh: ({ channelId }) => [queryKeys.messages(channelId)],
  });
