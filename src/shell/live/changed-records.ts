// A session or a chat message that has changed is read by itself, and its query puts it where it stands in the lists. Those
// are long, or many: they are read again only when the record does not tell enough.
import type { QueryClient, QueryKey } from '@tanstack/react-query';

import { myId } from '@/core/hub/people/use-my-id';
import { queryKeys } from '@/core/hub/query-keys';
import { listedThread, threadKeys, threadQuery } from '@/core/hub/threads/queries';
import { countsOf } from '@/data/chat/changes';
import { channelListsWith, messageQuery } from '@/data/chat/queries';
import type { Channel } from '@/data/chat/records';
import { stopTyping } from '@/data/chat/typing';
import { agentLists } from '@/data/sessions/agents/queries';

import type { LiveMessage } from './live-routing';
import { readRecord } from './steady-refresh';

/** Gives what else the change has made stale. */
async function readSession(client: QueryClient, id: string): Promise<QueryKey[]> {
  const thread = await readRecord(client, threadQuery(id));
  const lists = !thread === !listedThread(client, id) ? [] : [threadKeys.lists];
  return [...lists, ...agentLists(client)];
}

const countsUnread = (client: QueryClient, channel: string) =>
  client
    .getQueriesData<Channel[]>({ queryKey: queryKeys.channels })
    .some(([, channels]) => channels?.some(({ id, unread }) => id === channel && unread > 0));

async function readMessage(client: QueryClient, isNew: boolean, channel: string, id: string): Promise<QueryKey[]> {
  const message = await readRecord(client, messageQuery(channel, id));
  // The message above tells how many replies it has.
  if (message?.thread_root_id) void readRecord(client, messageQuery(channel, message.thread_root_id));
  if (message && isNew) stopTyping(client, channel, message.author_id);
  const viewer = myId(client) ?? '';
  // Whoever writes on another device has read there what is still counted here.
  if (isNew && message?.author_id === viewer) return countsUnread(client, channel) ? countsOf(client, channel) : [];
  const mentions = !isNew || !message || message.mention_ids.includes(viewer) ? [queryKeys.inbox] : [];
  return [...(message ? [] : [queryKeys.messages(channel)]), ...channelListsWith(client, channel), ...mentions];
}

export async function readChanged(client: QueryClient, { type, data }: LiveMessage): Promise<QueryKey[]> {
  const { id, channel_id } = data;
  if (type === 'thread.updated' || type === 'thread.plan') return readSession(client, id);
  if (type.startsWith('message.') && channel_id) return readMessage(client, type === 'message.created', channel_id, id);
  return [];
}
