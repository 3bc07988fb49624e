import { api } from '@/core/hub/client/api';
import { hubQuery } from '@/core/hub/client/hub-query';
import { usageKeys } from '@/core/hub/usage/queries';

export const themeKeys = { all: ['themes'] } as const;

export const preferencesQuery = hubQuery(usageKeys.preferences, () => api.GET('/me/preferences'), {
  staleTime: Infinity,
});

export const themesQuery = hubQuery(themeKeys.all, () => api.GET('/themes'), {
  staleTime: 60_000,
});
