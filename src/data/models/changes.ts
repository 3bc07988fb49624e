import { useChange } from '@/core/hub/changes/use-change';
import { api } from '@/core/hub/client/api';

import { updateKeys, updatesQuery } from './queries';

/** Asks the devices now, and does not wait for their next report. */
export const useCheckUpdates = () =>
  useChange({
    send: () => api.POST('/me/updates/check'),
    arrival: 'It only asks for a reading.',
    onSuccess: (check, _call, client) => client.setQueryData(updatesQuery.queryKey, check),
    refresh: [updateKeys.models],
  });

/** Marks all models as seen, so that none counts as new. */
export const useMarkModelsSeen = () =>
  useChange({
    send: () => api.POST('/me/models/seen'),
    arrival: 'What is seen stays seen.',
    failure: null,
    refresh: [updateKeys.models, updateKeys.updates],
  });
