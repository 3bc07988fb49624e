// When each conversation was last written in: the chat tab is ordered by it.
import type { QueryClient, UseQueryResult } from '@tanstack/react-query';
import { useQueries, useQueryClient } from '@tanstack/react-query';
import { useEffect, useState } from 'react';

import { latestMessageQuery } from './queries';
import type { Channel, ChatMessage } from './records';

/** Few at a time, so that other reads are not held up. */
const AT_ONCE = 4;

/**
 * The records with which the latest message was read. The cache keeps a record's object until the record changes, and that
 * is when there may be another message: not whenever the list of conversations was read anew.
 */
const upToDate = new WeakSet<Channel>();

/** The conversations that are most likely to stand on top are read first. */
async function readLatest(client: QueryClient, channels: Channel[], isWanted: () => boolean) {
  const isKnown = (channel: Channel) =>
    upToDate.has(channel) && client.getQueryData(latestMessageQuery(channel.id).queryKey) !== undefined;
  const left = channels
    .filter((channel) => !isKnown(channel))
    .sort((a, b) => b.unread - a.unread || Date.parse(b.created_at) - Date.parse(a.created_at));
  async function readOn() {
    for (let channel = left.shift(); channel && isWanted(); channel = left.shift()) {
      const read = client.fetchQuery(latestMessageQuery(channel.id));
      if (await read.then(() => true).catch(() => false)) upToDate.add(channel);
    }
  }
  await Promise.all(Array.from({ length: AT_ONCE }, readOn));
}

const timesOf = (latest: UseQueryResult<ChatMessage | null>[]) =>
  Object.fromEntries(latest.flatMap(({ data }) => (data ? [[data.channel_id, data.created_at]] : [])));

/** Used one by one, the times would move the list with every answer. */
const notYet = (): Record<string, string> => ({});

/** By the conversation's id, and whether all have been asked for. `subscribed`: somebody looks. */
export function useLastTimes(channels: Channel[], subscribed: boolean) {
  const client = useQueryClient();
  const [read, setRead] = useState(false);
  useEffect(() => {
    if (!subscribed || channels.length === 0) return undefined;
    let wanted = true;
    void readLatest(client, channels, () => wanted).then(() => wanted && setRead(true));
    return () => void (wanted = false);
  }, [client, channels, subscribed]);

  const queries = channels.map(({ id }) => ({ ...latestMessageQuery(id), enabled: false }));
  return { times: useQueries({ queries, combine: read ? timesOf : notYet, subscribed }), read };
}
