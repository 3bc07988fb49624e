import { useChange } from '@/core/hub/changes/use-change';
import type { CallResult } from '@/core/hub/client/api';
import { api } from '@/core/hub/client/api';
import { pathOf } from '@/core/hub/client/path-of';
import { useManagedChange } from '@/core/hub/manage/managed-change';
import { usageKeys } from '@/core/hub/usage/queries';

import { themeKeys } from '../queries';
import type { Preferences } from '../records';

const useThemeChange = <Answer, Call>(send: (call: Call) => Promise<CallResult<Answer>>) =>
  useManagedChange([themeKeys.all], send);

/** Called with only the preferences that have changed. */
export const useUpdatePreferences = () =>
  useChange({
    send: (body: { preferences: Partial<Preferences> }) => api.PATCH('/me/preferences', { body }),
    onSuccess: (all, _call, client) => client.setQueryData(usageKeys.preferences, all),
  });

export const useCreateTheme = () => useThemeChange((doc: unknown) => api.POST('/themes', { body: { doc } }));

export const useUpdateTheme = () =>
  useThemeChange(({ id, doc }: { id: string; doc: unknown }) =>
    api.PUT('/themes/{id}', { ...pathOf(id), body: { doc } }),
  );

export const useShareTheme = () =>
  useThemeChange(({ id, shared }: { id: string; shared: boolean }) =>
    api.PUT('/themes/{id}/share', { ...pathOf(id), body: { shared } }),
  );

export const useDeleteTheme = () => useThemeChange((id: string) => api.DELETE('/themes/{id}', pathOf(id)));
