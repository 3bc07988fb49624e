import { api } from '@/core/hub/client/api';
import { useChange } from '@/core/hub/use-change';

import { updateKeys, updatesQuery } from './queries';

/** Asks the devices now. */
export const useCheckUpdates = () =>
  useChange({
    send: () => api.POST('/me/updates/check'),
    arrival: 'It only asks for a reading.',
    onSuccess: (check, _call, client) => client.setQueryData(updatesQuery.queryKey, check),
    refresh: [updateKeys.models],
  });

/** No model is new any more. */
export const useMarkModelsSeen = () =>
  useChange({
    send: () => api.POST('/me/models/seen'),
    arrival: 'What is seen stays seen.',
    failure: null,
    refresh: [updateKeys.models, updateKeys.updates],
  });
