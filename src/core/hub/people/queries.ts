import { queryOptions } from '@tanstack/react-query';

import { api, unwrap } from '@/core/hub/client/api';
import { queryKeys } from '@/core/hub/query-keys';

export const metaQuery = queryOptions({
  queryKey: queryKeys.meta,
  queryFn: () => unwrap(api.GET('/meta')),
  staleTime: Infinity,
});

export const meQuery = queryOptions({
  queryKey: queryKeys.me,
  queryFn: () => unwrap(api.GET('/me')),
});

export const membersQuery = queryOptions({
  queryKey: queryKeys.members,
  queryFn: async () => (await unwrap(api.GET('/members'))).members,
});
