import { useChange } from '@/core/hub/changes/use-change';
import { api } from '@/core/hub/client/api';
import { queryKeys } from '@/core/hub/query-keys';

import type { NewTracker, NewTrackerBinding } from './records';

/** Trackers bring and take issues in any project. */
const refresh = [queryKeys.trackers, ['tracker-bindings'], queryKeys.allIssues];

export const useConnectTracker = () =>
  useChange({
    send: (body: NewTracker) => api.POST('/trackers', { body }),
    arrival: 'No screen does it yet.',
    refresh,
  });

export const useDisconnectTracker = () =>
  useChange({ send: (id: string) => api.DELETE('/trackers/{id}', { params: { path: { id } } }), refresh });

export const useBindTracker = (tracker: string) =>
  useChange({
    send: async (body: NewTrackerBinding) => {
      const bound = await api.POST('/trackers/{id}/bindings', { params: { path: { id: tracker } }, body });
      // The first copy may fail and be made later; the binding stands all the same.
      if (bound.data) await api.POST('/tracker-bindings/{id}/sync', { params: { path: { id: bound.data.id } } });
      return bound;
    },
    arrival: 'No screen does it yet.',
    refresh,
  });

export const useUnbindTracker = () =>
  useChange({ send: (id: string) => api.DELETE('/tracker-bindings/{id}', { params: { path: { id } } }), refresh });

export const useSyncTrackerBinding = () =>
  useChange({
    send: (id: string) => api.POST('/tracker-bindings/{id}/sync', { params: { path: { id } } }),
    arrival: 'No screen does it yet.',
    refresh,
  });

/** The project keeps the issues as its own and stops copying. */
export const useMoveTrackerBinding = () =>
  useChange({
    send: (id: string) => api.POST('/tracker-bindings/{id}/move', { params: { path: { id } } }),
    arrival: 'No screen does it yet.',
    refresh,
  });
