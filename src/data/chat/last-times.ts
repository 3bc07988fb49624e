// When each conversation was last written in: the chat tab is ordered by these times. The hub tells them only with the
// messages themselves, so the latest message of every conversation is read.
import type { QueryClient, UseQueryResult } from '@tanstack/react-query';
import { useQueries, useQueryClient } from '@tanstack/react-query';
import { useEffect, useState } from 'react';

import { readJsonDocument, writeJsonDocument } from '@/lib/json-document';
import { quietly } from '@/lib/quietly';

import { latestMessageQuery } from './queries';
import type { Channel, ChatMessage } from './records';

/** The times, by the conversation's id. */
type Times = Record<string, string>;

const FILE = 'orvane-chat-times.json';
let kept: Times | undefined;

/** The times that this phone knew last. Until the hub has answered, they give nearly the right order. */
const keptTimes = () => (kept ??= readJsonDocument(FILE) as Times);

function keepTimes(times: Times) {
  kept = { ...keptTimes(), ...times };
  void quietly('keep the order of the chats', () => writeJsonDocument(FILE, kept ?? {}));
}

/**
 * The records with which the latest message was read. The cache keeps a record's object until the record changes, and that
 * is when there may be another message: not whenever the list of conversations was read anew.
 */
const upToDate = new WeakSet<Channel>();

/** The conversations that are most likely to stand on top are read first. */
async function readLatest(client: QueryClient, channels: Channel[]) {
  const timeOf = ({ id, created_at }: Channel) => Date.parse(keptTimes()[id] ?? created_at);
  const inOrder = [...channels].sort((a, b) => Number(b.unread > 0) - Number(a.unread > 0) || timeOf(b) - timeOf(a));
  const reads = inOrder.map((channel) =>
    client.fetchQuery(latestMessageQuery(channel.id)).then(() => upToDate.add(channel)),
  );
  await Promise.allSettled(reads);
}

const timesOf = (latest: UseQueryResult<ChatMessage | null>[]): Times =>
  Object.fromEntries(latest.flatMap(({ data }) => (data ? [[data.channel_id, data.created_at]] : [])));

/** The times, and whether they have been `read` for all conversations. `subscribed`: somebody looks at the list. */
export function useLastTimes(channels: Channel[], subscribed: boolean) {
  const client = useQueryClient();
  const [asked, setAsked] = useState<Channel[]>();
  const read = asked === channels;
  useEffect(() => {
    if (!subscribed || channels.length === 0) return undefined;
    let wanted = true;
    const changed = channels.filter((channel) => !upToDate.has(channel));
    void readLatest(client, changed).then(() => wanted && setAsked(channels));
    return () => void (wanted = false);
  }, [client, channels, subscribed]);

  const queries = channels.map(({ id }) => ({ ...latestMessageQuery(id), enabled: false }));
  // Hundreds of answers may come, so nothing re-renders until all are there.
  const times = useQueries({ queries, combine: timesOf, subscribed: subscribed && read });
  useEffect(() => {
    if (read) keepTimes(times);
  }, [read, times]);
  /** Also finds what the person has written elsewhere while the phone heard nothing: no record tells it. */
  const refetch = () => readLatest(client, channels);
  return { times: { ...keptTimes(), ...times }, read, refetch };
}
