import { useMutation } from '@tanstack/react-query';

import { api, unwrap } from '@/core/hub/client/api';
import type { Preferences } from '@/core/hub/preferences/records';
import { toastError } from '@/ui/components/errors';

import { beginSave } from './open-saves';

/**
 * Saves the changed preferences and shows them at once. After a failure the screen shows the old values again.
 * `onError` is for what the caller has to put back.
 */
export const useSavePreferences = (onError?: () => void) =>
  useMutation({
    mutationFn: (changes: Partial<Preferences>) =>
      unwrap(api.PATCH('/me/preferences', { body: { preferences: changes } })),
    onMutate: (changes, { client }) => beginSave(client, changes),
    onSuccess: (answer, _changes, endSave) => void endSave(answer),
    onError(error, _changes, endSave) {
      if (!endSave?.()) return;
      onError?.();
      toastError(error);
    },
  });
