import { useMutation } from '@tanstack/react-query';

import { api, unwrap } from '@/core/hub/client/api';
import { preferencesQuery } from '@/core/hub/preferences/queries';
import type { Preferences, PreferenceSet } from '@/core/hub/preferences/records';
import { showToast } from '@/ui/components/toasts';

const { queryKey } = preferencesQuery;

/**
 * Saves the changed preferences and shows them at once. Saves may overtake each other. After a failure the screen shows
 * the old values again; what else must go back is for `onError`.
 */
export const useSavePreferences = (onError?: () => void) =>
  useMutation({
    mutationFn: (changes: Partial<Preferences>) =>
      unwrap(api.PATCH('/me/preferences', { body: { preferences: changes } })),
    onMutate(changes, { client }) {
      const before = client.getQueryData(queryKey);
      if (!before) return undefined;
      const preferences = { ...before.preferences, ...changes };
      // The cache keeps the parts that are equal: only its own copy can be recognised later.
      const shown = client.setQueryData(queryKey, { ...before, preferences });
      return shown && { before, shown };
    },
    onSuccess: (all, _changes, _save, { client }) => void client.setQueryData(queryKey, all),
    onError(error, changes, save, { client }) {
      if (save) client.setQueryData(queryKey, (now) => now && takenBack(now, save, changes));
      onError?.();
      showToast(error.message, 'danger');
    },
  });

/** Puts the old values back, but not over what another save has changed since. */
function takenBack(
  now: PreferenceSet,
  { before, shown }: { before: PreferenceSet; shown: PreferenceSet },
  changes: Partial<Preferences>,
): PreferenceSet {
  const isUndone = ([key]: [string, unknown]) =>
    key in changes && now.preferences[key as keyof Preferences] === shown.preferences[key as keyof Preferences];
  const kept = Object.entries(now.preferences).filter((entry) => !isUndone(entry));
  const old = Object.entries(before.preferences).filter(isUndone);
  return { ...now, preferences: Object.fromEntries([...kept, ...old]) };
}
