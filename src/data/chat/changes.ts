import { useMutation } from '@tanstack/react-query';

import type { NewChannel } from '@/core/hub/channels/records';
import { api, unwrap } from '@/core/hub/client/api';
import { queryKeys } from '@/core/hub/query-keys';
import { useChange } from '@/core/hub/use-change';
import { pathOf } from '@/data/path-of';

import type { NewGroupChat } from './records';

const messageKeys = (channel: string) => [queryKeys.messages(channel), queryKeys.channels];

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

export const useCreateChannelWith = () =>
  useMutation({
    mutationFn: async ({ body, memberIds }: ChannelWithMembers) => {
      const channel = await unwrap(api.POST('/channels', { body }));
      // In turn: the first refusal ends it, and those added before stay members.
      for (const user_id of body.private ? memberIds : []) {
        await unwrap(api.PUT('/channels/{id}/members/{user_id}', { params: { path: { id: channel.id, user_id } } }));
      }
      return channel;
    },
    onSettled: (_channel, _error, _call, _marks, { client }) =>
      client.invalidateQueries({ queryKey: queryKeys.channels }),
  });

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
