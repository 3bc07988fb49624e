import { queryOptions } from '@tanstack/react-query';

import type { MessageCard } from '@/core/hub/channels/records';
import { api, unwrap } from '@/core/hub/client/api';
import { queryKeys } from '@/core/hub/query-keys';

const CARD_POLL_MS = 15_000;
const CANDIDATES_FRESH_MS = 10_000;

/** All but the last are read again with the conversation's messages. */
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

/** Fails at once when the session is no longer shared there. */
export const channelSessionQuery = (channel: string, thread: string) =>
  queryOptions({
    queryKey: chatMoreKeys.session(channel, thread),
    queryFn: () =>
      unwrap(api.GET('/channels/{id}/sessions/{thread_id}', { params: { path: { id: channel, thread_id: thread } } })),
    retry: false,
  });
