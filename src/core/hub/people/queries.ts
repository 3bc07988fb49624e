import { api } from '@/core/hub/client/api';
import { hubListQuery, hubQuery } from '@/core/hub/client/hub-query';
import { queryKeys } from '@/core/hub/query-keys';

export const metaQuery = hubQuery(queryKeys.meta, () => api.GET('/meta'), {
  staleTime: Infinity,
});

export const meQuery = hubQuery(queryKeys.me, () => api.GET('/me'));

export const membersQuery = hubListQuery(queryKeys.members, 'members', () => api.GET('/members'));
