import { useMutation } from '@tanstack/react-query';

import { api, unwrap } from '@/core/hub/client/api';
import { preferencesQuery } from '@/core/hub/preferences/queries';
import type { Preferences, PreferenceSet } from '@/core/hub/preferences/records';
import { showToast } from '@/ui/components/toasts';

const { queryKey } = preferencesQuery;

/** The saves that wait for the hub, the oldest first, each with what to go back to. */
let waiting: { before: PreferenceSet }[] = [];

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
      client.setQueryData(queryKey, { ...before, preferences: { ...before.preferences, ...changes } });
      const save = { before };
      waiting.push(save);
      return save;
    },
    onSuccess: (all, _changes, _save, { client }) => void client.setQueryData(queryKey, all),
    onError(error, changes, save, { client }) {
      if (save) {
        client.setQueryData(queryKey, (now) => now && takenBack(now, save.before, changes));
        // Should those fail as well, they must not go back to what the hub never took.
        for (const later of waiting.slice(waiting.indexOf(save) + 1)) {
          later.before = takenBack(later.before, save.before, changes);
        }
      }
      onError?.();
      showToast(error.message, 'danger');
    },
    onSettled(_all, _error, _changes, save) {
      waiting = waiting.filter((one) => one !== save);
    },
  });

/** Puts the old values back, but not over what another save has changed since. */
function takenBack(now: PreferenceSet, before: PreferenceSet, changes: Record<string, unknown>): PreferenceSet {
  const shown: Record<string, unknown> = now.preferences;
  // By content: the cache makes its own copies of lists.
  const isUndone = ([key]: [string, unknown]) =>
    key in changes && JSON.stringify(shown[key]) === JSON.stringify(changes[key]);
  const kept = Object.entries(shown).filter((entry) => !isUndone(entry));
  const old = Object.entries(before.preferences).filter(isUndone);
  return { ...now, preferences: Object.fromEntries([...kept, ...old]) };
}
