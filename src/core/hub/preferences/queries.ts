import { queryOptions } from '@tanstack/react-query';

import { api, unwrap } from '@/core/hub/client/api';
import { usageKeys } from '@/core/hub/usage/queries';

export const themeKeys = { all: ['themes'] } as const;

export const preferencesQuery = queryOptions({
  queryKey: usageKeys.preferences,
  queryFn: () => unwrap(api.GET('/me/preferences')),
  staleTime: Infinity,
});

export const themesQuery = queryOptions({
  queryKey: themeKeys.all,
  queryFn: () => unwrap(api.GET('/themes')),
  staleTime: 60_000,
});
