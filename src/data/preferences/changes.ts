import { useOwnMutation } from '@/core/hub/changes/own-mutation';
import { api, unwrap } from '@/core/hub/client/api';
import { inOwnLine } from '@/core/hub/client/in-order';
import { preferencesQuery } from '@/core/hub/preferences/queries';
import type { PreferenceChange } from '@/core/hub/preferences/saves';
import { changedValues, PREFERENCE_SAVE } from '@/core/hub/preferences/saves';
import { toastError } from '@/ui/components/feedback/errors';

const { queryKey } = preferencesQuery;

const readNow = () => unwrap(api.GET('/me/preferences'));

/**
 * Saves preferences one change after another, each shown at once. After a failure the screen shows the old values again.
 * `onError` is for what the caller has to put back.
 */
export const useSavePreferences = (onError?: () => void) =>
  useOwnMutation({
    mutationKey: PREFERENCE_SAVE,
    mutationFn: (change: PreferenceChange) =>
      inOwnLine('preferences', async () => {
        const kept = typeof change === 'function' ? (await readNow()).preferences : {};
        return unwrap(api.PATCH('/me/preferences', { body: { preferences: changedValues(change, kept) } }));
      }),
    async onSuccess(answer, _change, _marks, { client }) {
      // A read that is on its way may bring old values.
      await client.cancelQueries({ queryKey, exact: true });
      client.setQueryData(queryKey, answer);
    },
    onError(error, _change, _marks, { client }) {
      onError?.();
      toastError(error);
      // The hub may have taken the change all the same.
      void client.invalidateQueries({ queryKey, exact: true });
    },
  });
