import { api } from '@/core/hub/client/api';
import { queryKeys } from '@/core/hub/query-keys';
import { useChange } from '@/core/hub/use-change';

import type { NewChannel, NewChatMessage } from './records';

const messageKeys = (channel: string) => [queryKeys.messages(channel), queryKeys.channels];
const memberKeys = (channel: string) => [queryKeys.channelMembers(channel), queryKeys.channels];

export const useCreateMessage = (channel: string) =>
  useChange({
    send: (body: NewChatMessage) => api.POST('/channels/{id}/messages', { params: { path: { id: channel } }, body }),
    refresh: messageKeys(channel),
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
