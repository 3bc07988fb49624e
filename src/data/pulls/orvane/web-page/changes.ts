import { useChange } from '@/core/hub/changes/use-change';
import { api } from '@/core/hub/client/api';
import { pathOf } from '@/core/hub/client/path-of';
import { useManagedChange } from '@/core/hub/manage/managed-change';
import { usePullChange } from '../changes';
import { orvanePullKeys } from '../queries';

export const useTurnOnOrvaneAutoMerge = (id: string) =>
  usePullChange(id, { send: (body: object) => api.PUT('/orvane-pulls/{id}/auto-merge', { ...pathOf(id), body }) });

export const useTurnOffOrvaneAutoMerge = (id: string) =>
  usePullChange(id, { send: () => api.DELETE('/orvane-pulls/{id}/auto-merge', pathOf(id)) });

/** Opens a new pull request that takes this one back. */
export const useRevertOrvanePull = (id: string) =>
  useChange({
    send: () => api.POST('/orvane-pulls/{id}/revert', pathOf(id)),
    arrival: 'No screen does it yet.',
    onSuccess: (revert, _call, client) => client.setQueryData(orvanePullKeys.pull(revert.id), revert),
    refresh: [orvanePullKeys.all],
  });

/** Merges it with all that it builds on. */
export const useLandOrvaneStack = (id: string) =>
  useManagedChange([orvanePullKeys.all], (body: object) =>
    api.POST('/orvane-pulls/{id}/land-stack', { ...pathOf(id), body }),
  );
