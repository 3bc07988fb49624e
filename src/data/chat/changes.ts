import { useMutation } from '@tanstack/react-query';
import { useRef } from 'react';

import { api, unwrap } from '@/core/hub/client/api';
import { pathOf } from '@/core/hub/client/path-of';
import { queryKeys } from '@/core/hub/query-keys';
import { useChange } from '@/core/hub/use-change';

import { messageArrival } from './arrivals';
import { showNewMessage } from './queries';
import type { Channel, NewChannel, NewChatMessage, NewGroupChat } from './records';

const messageKeys = (channel: string) => [queryKeys.messages(channel), queryKeys.channels];
const memberKeys = (channel: string) => [queryKeys.channelMembers(channel), queryKeys.channels];

export const useCreateMessage = (channel: string) =>
  useChange({
    send: (body: NewChatMessage) => api.POST('/channels/{id}/messages', { params: { path: { id: channel } }, body }),
    arrival: (client, message) => messageArrival(client, channel, message),
    onSuccess: (message, _sent, client) => showNewMessage(client, message),
    refresh: messageKeys(channel),
    evenAfterFailure: true,
    wait: false,
  });

export const useUpdateMessage = (channel: string) =>
  useChange({
    send: ({ id, body }: { id: string; body: string }) =>
      api.PATCH('/messages/{id}', { params: { path: { id } }, body: { body } }),
    refresh: messageKeys(channel),
  });

export const useDeleteMessage = (channel: string) =>
  useChange({
    send: (id: string) => api.DELETE('/messages/{id}', { params: { path: { id } } }),
    refresh: messageKeys(channel),
  });

/** Read up to and with the message. */
export const useMarkChannelRead = () =>
  useChange({
    send: ({ channelId, messageId }: { channelId: string; messageId: string }) =>
      api.PUT('/channels/{id}/read', { params: { path: { id: channelId } }, body: { message_id: messageId } }),
    refresh: [queryKeys.channels, queryKeys.inbox],
  });

export const useCreateChannel = () =>
  useChange({ send: (body: NewChannel) => api.POST('/channels', { body }), refresh: [queryKeys.channels] });

/** Opens the direct conversation with these people, the old one when there is one. */
export const useOpenDirectMessage = () =>
  useChange({
    send: (userIds: string[]) => api.POST('/dms', { body: { user_ids: userIds } }),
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
    send: ({ messageId, emoji, on }: { messageId: string; emoji: string; on: boolean }) =>
      api.POST('/messages/{id}/reactions', { ...pathOf(messageId), body: { emoji, on } }),
    refresh: messageKeys(channel),
    wait: false,
  });

export const useCreateGroupChat = () =>
  useChange({ send: (body: NewGroupChat) => api.POST('/groups', { body }), refresh: [queryKeys.channels] });

interface ChannelWithMembers {
  body: NewChannel;
  /** Only a private channel has members of its own. */
  memberIds: string[];
}

export function useCreateChannelWith() {
  /** Made, but not with all its members: another try goes on with it, and makes no second one. */
  const unfinished = useRef<{ asked: string; channel: Channel }>(null);
  return useMutation({
    mutationFn: async ({ body, memberIds }: ChannelWithMembers) => {
      const asked = JSON.stringify(body);
      const made = unfinished.current;
      const channel = made?.asked === asked ? made.channel : await unwrap(api.POST('/channels', { body }));
      unfinished.current = { asked, channel };
      // In turn: the first refusal ends it, and those added before stay members.
      for (const user_id of body.private ? memberIds : []) {
        await unwrap(api.PUT('/channels/{id}/members/{user_id}', { params: { path: { id: channel.id, user_id } } }));
      }
      unfinished.current = null;
      return channel;
    },
    onSettled: (_channel, _error, _call, _marks, { client }) =>
      client.invalidateQueries({ queryKey: queryKeys.channels }),
  });
}

export const useRenameChannel = (channel: string) =>
  useChange({
    send: (name: string) => api.PATCH('/channels/{id}', { ...pathOf(channel), body: { name } }),
    refresh: [queryKeys.channels],
  });

export const useLeaveChannel = (channel: string) =>
  useChange({
    send: () => api.POST('/channels/{id}/leave', pathOf(channel)),
    refresh: [queryKeys.channels],
  });

/** Lets the members of the conversation read a session that was named there, or no longer. */
export const useShareSession = (channel: string) =>
  useChange({
    send: ({ threadId, shared }: { threadId: string; shared: boolean }) => {
      const params = { path: { id: channel, thread_id: threadId } };
      const path = '/channels/{id}/sessions/{thread_id}';
      return shared ? api.PUT(path, { params }) : api.DELETE(path, { params });
    },
    refresh: messageKeys(channel),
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
    refresh: ({ channelId }) => messageKeys(channelId),
  });
