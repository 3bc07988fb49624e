import type { InfiniteData, QueryClient, QueryKey } from '@tanstack/react-query';
import { infiniteQueryOptions, queryOptions, replaceEqualDeep } from '@tanstack/react-query';

import { callsUnderWay } from '@/core/hub/changes/calls-under-way';
import { api, unwrap } from '@/core/hub/client/api';
import { pathOf } from '@/core/hub/client/path-of';
import { queryKeys } from '@/core/hub/query-keys';
import { writeCached } from '@/core/hub/reads/write-cached';
import { MINUTE_MS } from '@/lib/durations';

import { mapCachedMessages } from './cached-messages';
import { withReactionsUnderWay } from './reactions';
import type { Channel, ChatMessage, MessageCard } from './records';

export const MESSAGE_PAGE_SIZE = 50;
const MOST_MISSED_PAGES = 10;

export interface ReadMark {
  channelId: string;
  messageId: string;
}

/** The mutation key of all marks of how far a conversation has been read. */
export const READ_MARK = ['chat-read-mark'];

/** Whether the person reads the newest message just now. The hub may not have heard of that. */
function isReadNow(client: QueryClient, channel: string) {
  const newest = client.getQueryData(messagesQuery(channel).queryKey)?.pages[0]?.at(-1)?.id;
  return callsUnderWay<ReadMark>(client, READ_MARK).some(({ messageId }) => messageId === newest);
}

/** The company's own conversations, or those of a project. */
export const channelsQuery = (project?: string) =>
  queryOptions({
    queryKey: queryKeys.channelList(project),
    queryFn: async ({ client }) => {
      const { channels } = await unwrap(api.GET('/channels', { params: { query: { project_id: project } } }));
      return channels.map((channel) => (isReadNow(client, channel.id) ? { ...channel, unread: 0 } : channel));
    },
    // Live messages keep it current. Only what the person reads on another device is not told.
    staleTime: ({ state }) => (state.data?.some(({ unread }) => unread > 0) ? MINUTE_MS : Infinity),
    // Each message in the company makes it stale, and in a large company it is long.
    meta: { rest: 1000 },
  });

/** The keys of the lists in which the conversation stands, or of all where nobody knows it. */
export function channelListsWith(client: QueryClient, channel: string): QueryKey[] {
  const lists = client
    .getQueriesData<Channel[]>({ queryKey: queryKeys.channels })
    .filter(([, channels]) => channels?.some(({ id }) => id === channel));
  return lists.length > 0 ? lists.map(([queryKey]) => queryKey) : [queryKeys.channels];
}

export const channelMembersQuery = (id: string) =>
  queryOptions({
    queryKey: queryKeys.channelMembers(id),
    queryFn: async () => (await unwrap(api.GET('/channels/{id}/members', pathOf(id)))).user_ids,
  });

/** The first message of each conversation that has been read back to its start. Without messages there is none yet. */
const firstIds = new Map<string, string | undefined>();

/** Whether older messages are left to read before these. */
const hasOlder = (channel: string, [oldest]: ChatMessage[]) => !!oldest && oldest.id !== firstIds.get(channel);

/** The messages `before` that one, or the newest; the oldest of them first. */
export async function readMessages(id: string, before?: string, signal?: AbortSignal) {
  const params = { path: { id }, query: { limit: MESSAGE_PAGE_SIZE, before } };
  const { messages } = await unwrap(api.GET('/channels/{id}/messages', { params, signal }));
  if (messages.length < MESSAGE_PAGE_SIZE) firstIds.set(id, messages[0]?.id ?? before);
  return messages;
}

/**
 * The newest messages, after what is known before them. When more were missed than fit on a page, what is known goes, unless
 * somebody reads there: for them the missed ones are read as well, up to a limit. What they have in sight is read again.
 */
async function readOn(channel: string, known: ChatMessage[], seenFurtherUp: () => string[]) {
  function lastSeen(messages: ChatMessage[]) {
    const seen = seenFurtherUp();
    return messages.findLastIndex(({ id }) => seen.includes(id));
  }
  const readsFurtherUp = () => seenFurtherUp().length > 0;

  const read = await readMessages(channel);
  const met = () => known.findIndex(({ id }) => id === read[0]?.id);
  for (let pages = 1; pages <= MOST_MISSED_PAGES && met() < 0 && hasOlder(channel, read) && readsFurtherUp(); pages++) {
    read.unshift(...(await readMessages(channel, read[0]?.id)));
  }
  if (met() < 0) return lastSeen(read) < 0 ? read.slice(-MESSAGE_PAGE_SIZE) : read;
  const before = known.slice(0, met());
  const at = lastSeen(before);
  const again = at < 0 ? [] : await readMessages(channel, known[at + 1]?.id);
  return [...before.map((one) => again.find(({ id }) => id === one.id) ?? one), ...read];
}

export const readReplies = async (id: string, signal?: AbortSignal) =>
  (await unwrap(api.GET('/messages/{id}/replies', { ...pathOf(id), signal }))).messages;

/**
 * The newest page comes first. When the conversation is read again, that becomes the only one, with all that is known in it:
 * so nobody who reads further up loses their place.
 */
export const messagesQuery = (channel: string, seenFurtherUp: () => string[] = () => []) => ({
  ...infiniteQueryOptions({
    queryKey: queryKeys.messageList(channel),
    queryFn: async ({ client, queryKey, pageParam: before }) => {
      const { pages = [], missedAfter } = client.getQueryData<MessagePages>(queryKey) ?? {};
      const messages = pages.toReversed().flat();
      // With what was heard after a gap, the gap would count as read.
      const known = messages.slice(0, messages.findIndex(({ id }) => id === missedAfter) + 1 || undefined);
      const read = await (before ? readMessages(channel, before) : readOn(channel, known, seenFurtherUp));
      return withReactionsUnderWay(client, read);
    },
    initialPageParam: undefined as string | undefined,
    getNextPageParam: (page) => (hasOlder(channel, page) ? page[0]?.id : undefined),
    // Live messages keep it current.
    staleTime: Infinity,
    meta: { live: true },
    structuralSharing: (old, next) => keepSameMessages(old as MessagePages | undefined, next as MessagePages),
  }),
  pages: 1,
});

interface MessagePages extends InfiniteData<ChatMessage[]> {
  /** After this message others may be missing, though later ones have been heard since. The next read forgets it. */
  missedAfter?: string;
}

/** For the end of a visit. The next one reads older messages anew, with all that has changed in them. */
export const forgetOlderPages = (client: QueryClient, channel: string) =>
  writeCached<MessagePages>(client, queryKeys.messageList(channel), ({ pages: [newest = []], missedAfter }) => ({
    missedAfter,
    pages: [newest.slice(-MESSAGE_PAGE_SIZE)],
    pageParams: [undefined],
  }));

/** A new message moves all others by one place. Compared by id, they stay the same objects and their rows at rest. */
function keepSameMessages(old: MessagePages | undefined, next: MessagePages): MessagePages {
  const known = new Map(old?.pages.flat().map((message) => [message.id, message]));
  return { ...next, pages: next.pages.map((page) => page.map((one) => replaceEqualDeep(known.get(one.id), one))) };
}

export const messageQuery = (channel: string, id: string) =>
  queryOptions({
    queryKey: queryKeys.message(channel, id),
    queryFn: async ({ client, signal }) => {
      const answer = await unwrap(api.GET('/messages/{id}', { ...pathOf(id), signal }));
      const [message = answer] = withReactionsUnderWay(client, [answer]);
      showMessage(client, message);
      return message;
    },
    // The conversation holds it from here on.
    gcTime: MINUTE_MS,
  });

export const repliesQuery = (channel: string, message: string) =>
  queryOptions({
    queryKey: queryKeys.replies(channel, message),
    queryFn: async ({ client }) => withReactionsUnderWay(client, await readReplies(message)),
    meta: { live: true },
  });

/** Changes a message wherever it stands in the cache. */
export const changeMessage = (
  client: QueryClient,
  { id, channel_id }: ChatMessage,
  change: (message: ChatMessage) => ChatMessage,
) =>
  writeCached(client, queryKeys.messages(channel_id), (data) =>
    mapCachedMessages(data, (one) => (one.id === id ? change(one) : one)),
  );

/**
 * Shows a message as the hub has it now, wherever it stands in the cache, and a new one at its place. So a conversation
 * need not be read again for it.
 */
export function showMessage(client: QueryClient, message: ChatMessage) {
  const { id, channel_id, thread_root_id, created_at } = message;
  changeMessage(client, message, (one) => replaceEqualDeep(one, message));
  // It may tell of something that has changed. Cards in sight that are old by now should not say otherwise.
  void client.refetchQueries({ queryKey: [...queryKeys.messages(channel_id), 'card'], type: 'active', stale: true });
  function withIt(list: ChatMessage[]) {
    const at = list.findLastIndex((one) => one.created_at <= created_at) + 1;
    return list.some((one) => one.id === id) ? list : list.toSpliced(at, 0, message);
  }
  if (thread_root_id) {
    writeCached(client, repliesQuery(channel_id, thread_root_id).queryKey, withIt);
    return;
  }
  const { queryKey } = messagesQuery(channel_id);
  writeCached<MessagePages>(client, queryKey, (known) => {
    const [newest = [], ...older] = known.pages;
    const now = withIt(newest);
    const isOldest = now[0] === message;
    // With older ones left to read, it is read together with them.
    if (now === newest || (isOldest && hasOlder(channel_id, newest))) return known;
    if (isOldest) firstIds.set(channel_id, id);
    const mayLackSome = client.getQueryState(queryKey)?.isInvalidated;
    const missedAfter = known.missedAfter ?? (mayLackSome ? newest.at(-1)?.id : undefined);
    return { missedAfter, pages: [now, ...older], pageParams: known.pageParams };
  });
  client.setQueryData(latestMessageQuery(channel_id).queryKey, (latest) =>
    latest === undefined || (latest && latest.created_at > created_at) ? undefined : message,
  );
}

export const messageSearchQuery = (text: string, agent?: string) =>
  queryOptions({
    queryKey: [...queryKeys.messageSearch(text), ...(agent ? [agent] : [])],
    queryFn: async () => {
      const query = { q: text, by_agent_id: agent };
      return (await unwrap(api.GET('/messages/search', { params: { query } }))).messages;
    },
  });

/** Of a project or of the whole company. Its old content stays on show while read mentions are switched on or off. */
export const inboxQuery = (project?: string, withRead = false) => {
  const key = queryKeys.inboxOf(project);
  return queryOptions({
    queryKey: withRead ? [...key, 'with-read'] : key,
    queryFn: () => {
      const query = { project_id: project, read_mentions: withRead || undefined };
      return unwrap(api.GET('/inbox', { params: { query } }));
    },
    placeholderData: (old, oldQuery) => (oldQuery?.queryKey[1] === key[1] ? old : undefined),
  });
};

const CARD_POLL_MS = 15_000;
const CANDIDATES_FRESH_MS = 10_000;

/** All of these but the last are read again together with the conversation's messages. */
export const chatMoreKeys = {
  latest: (channel: string) => [...queryKeys.messages(channel), 'latest'],
  card: (channel: string, kind: string, id: string) => [...queryKeys.messages(channel), 'card', kind, id],
  candidates: (channel: string, q: string) => [...queryKeys.messages(channel), 'ref-candidates', q],
  session: (channel: string, thread: string) => [...queryKeys.messages(channel), 'session', thread],
  typing: (channel: string) => ['typing', channel],
};

/** Null in a conversation without messages. */
export const latestMessageQuery = (channel: string) =>
  queryOptions({
    queryKey: chatMoreKeys.latest(channel),
    queryFn: async () => {
      const params = { path: { id: channel }, query: { limit: 1 } };
      return (await unwrap(api.GET('/channels/{id}/messages', { params }))).messages.at(-1) ?? null;
    },
    // The list of conversations waits for it, and has already waited for what leads to it.
    meta: { first: true },
  });

/** A card as it is now. It starts out as its message brought it; a `live` one is followed. */
export const cardQuery = (channel: string, card: MessageCard, live: boolean) =>
  queryOptions({
    queryKey: chatMoreKeys.card(channel, card.kind, card.id),
    queryFn: () => {
      const path = { id: channel, kind: card.kind, ref_id: card.id };
      return unwrap(api.GET('/channels/{id}/cards/{kind}/{ref_id}', { params: { path } }));
    },
    initialData: card,
    refetchInterval: live && CARD_POLL_MS,
  });

/** What a "#" and the letters after it may stand for. */
export const refCandidatesQuery = (channel: string, q: string) =>
  queryOptions({
    queryKey: chatMoreKeys.candidates(channel, q),
    queryFn: async () => {
      const params = { path: { id: channel }, query: { q } };
      return (await unwrap(api.GET('/channels/{id}/ref-candidates', { params }))).cards;
    },
    staleTime: CANDIDATES_FRESH_MS,
  });

/** Fails without a second try when the session is no longer shared there. */
export const channelSessionQuery = (channel: string, thread: string) =>
  queryOptions({
    queryKey: chatMoreKeys.session(channel, thread),
    queryFn: () =>
      unwrap(api.GET('/channels/{id}/sessions/{thread_id}', { params: { path: { id: channel, thread_id: thread } } })),
    retry: false,
  });
