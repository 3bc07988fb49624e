import { useChange } from '@/core/hub/changes/use-change';
import { api } from '@/core/hub/client/api';
import { pathOf } from '@/core/hub/client/path-of';
import { usageKeys } from '@/core/hub/usage/queries';

import { themeKeys } from '../queries';
import type { Preferences } from '../records';

const refresh = [themeKeys.all];

/** Called with only the preferences that have changed. */
export const useUpdatePreferences = () =>
  useChange({
    send: (body: { preferences: Partial<Preferences> }) => api.PATCH('/me/preferences', { body }),
    onSuccess: (all, _call, client) => client.setQueryData(usageKeys.preferences, all),
  });

export const useCreateTheme = () =>
  useChange({
    send: (doc: unknown) => api.POST('/themes', { body: { doc } }),
    arrival: 'Nothing shows the themes yet.',
    refresh,
  });

export const useUpdateTheme = () =>
  useChange({
    send: ({ id, doc }: { id: string; doc: unknown }) => api.PUT('/themes/{id}', { ...pathOf(id), body: { doc } }),
    refresh,
  });

export const useShareTheme = () =>
  useChange({
    send: ({ id, shared }: { id: string; shared: boolean }) =>
      api.PUT('/themes/{id}/share', { ...pathOf(id), body: { shared } }),
    refresh,
  });

export const useDeleteTheme = () =>
  useChange({ send: (id: string) => api.DELETE('/themes/{id}', pathOf(id)), refresh });
