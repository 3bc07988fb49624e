import { api } from '@/core/hub/client/api';
import { useChange } from '@/core/hub/use-change';

import { updateKeys, updatesQuery } from './queries';

/** Asks the devices now. */
export const useCheckUpdates = () =>
  useChange({
    send: () => api.POST('/me/updates/check'),
    onSuccess: (check, _call, client) => client.setQueryData(updatesQuery.queryKey, check),
    refresh: [updateKeys.models],
  });

/** No model is new any more. */
export const useMarkModelsSeen = () =>
  useChange({ send: () => api.POST('/me/models/seen'), refresh: [updateKeys.models, updateKeys.updates] });
