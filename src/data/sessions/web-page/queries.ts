import { api } from '@/core/hub/client/api';
import { hubListQuery, hubQuery } from '@/core/hub/client/hub-query';
import { pathOf } from '@/core/hub/client/path-of';
import { orvanePullKeys } from '@/data/pulls/orvane/queries';

import { sessionGraphKeys, sideChatsKey } from '../queries';

export const projectTouchedQuery = (project: string) =>
  hubQuery(sessionGraphKeys.project(project), () => api.GET('/projects/{id}/graph/touched', pathOf(project)));

const WORKING_CHAT_EVERY_MS = 2000;

/** Read again and again while one of them works. */
export const sideChatsQuery = (thread: string) =>
  hubListQuery(sideChatsKey(thread), 'chats', () => api.GET('/threads/{id}/side-chats', pathOf(thread)), {
    refetchInterval: ({ state: { data = [] } }) =>
      data.some(({ state }) => state === 'working') && WORKING_CHAT_EVERY_MS,
  });

export const SERVERS_REFRESH_MS = 8000;

/** The servers that a session runs on its computer. */
export const threadServersQuery = (thread: string) =>
  hubQuery(orvanePullKeys.servers(thread), () => api.GET('/threads/{id}/servers', pathOf(thread)), {
    refetchInterval: SERVERS_REFRESH_MS,
    retry: false,
  });
