/*
 * Creates a channel from a component: the new channel is posted to the hub, and the channel list
 * is named for refreshing.
 */
import { useChange } from '@/core/hub/changes/use-change';
import { api } from '@/core/hub/client/api';
import { queryKeys } from '@/core/hub/query-keys';
import { channelArrival } from '../arrivals';
import type { NewChannel } from '../records';

export const useCreateChannel = () =>
  useChange({
    send: (body: NewChannel) => api.POST('/channels', { body }),
    arrival: channelArrival,
    refresh: [queryKeys.channels],
  });
