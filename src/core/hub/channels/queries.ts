import { infiniteQueryOptions, queryOptions } from '@tanstack/react-query';

import { api, unwrap } from '@/core/hub/client/api';
import { queryKeys } from '@/core/hub/query-keys';

export const MESSAGE_PAGE_SIZE = 50;

/** The company's own conversations, with a project that project's. */
export const channelsQuery = (project?: string) =>
  queryOptions({
    queryKey: queryKeys.channelList(project),
    queryFn: async () => (await unwrap(api.GET('/channels', { params: { query: { project_id: project } } }))).channels,
  });

/** The ids of the conversation's members. */
export const channelMembersQuery = (id: string) =>
  queryOptions({
    queryKey: queryKeys.channelMembers(id),
    queryFn: async () => (await unwrap(api.GET('/channels/{id}/members', { params: { path: { id } } }))).user_ids,
  });

/** The newest page first; within a page the oldest message first. */
export const messagesQuery = (channel: string) =>
  infiniteQueryOptions({
    queryKey: queryKeys.messageList(channel),
    queryFn: async ({ pageParam: before }) => {
      const params = { path: { id: channel }, query: { before, limit: MESSAGE_PAGE_SIZE } };
      return (await unwrap(api.GET('/channels/{id}/messages', { params }))).messages;
    },
    initialPageParam: undefined as string | undefined,
    getNextPageParam: (page) => (page.length === MESSAGE_PAGE_SIZE ? page[0]?.id : undefined),
  });

export const messageQuery = (channel: string, id: string) =>
  queryOptions({
    queryKey: queryKeys.message(channel, id),
    queryFn: () => unwrap(api.GET('/messages/{id}', { params: { path: { id } } })),
  });

export const repliesQuery = (channel: string, message: string) =>
  queryOptions({
    queryKey: queryKeys.replies(channel, message),
    queryFn: async () =>
      (await unwrap(api.GET('/messages/{id}/replies', { params: { path: { id: message } } }))).messages,
  });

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
