import type { CallResult } from '@/core/hub/client/api';
import { api } from '@/core/hub/client/api';
import { pathOf } from '@/core/hub/client/path-of';
import { useManagedChange } from '@/core/hub/manage/managed-change';
import { queryKeys } from '@/core/hub/query-keys';

import type { NewTracker, NewTrackerBinding } from './records';

/** Trackers bring and take issues in any project. */
const useTrackerChange = <Answer, Call>(send: (call: Call) => Promise<CallResult<Answer>>) =>
  useManagedChange([queryKeys.trackers, ['tracker-bindings'], queryKeys.allIssues], send);

export const useConnectTracker = () => useTrackerChange((body: NewTracker) => api.POST('/trackers', { body }));

export const useDisconnectTracker = () => useTrackerChange((id: string) => api.DELETE('/trackers/{id}', pathOf(id)));

export const useBindTracker = (tracker: string) =>
  useTrackerChange(async (body: NewTrackerBinding) => {
    const bound = await api.POST('/trackers/{id}/bindings', { ...pathOf(tracker), body });
    // The first copy may fail and be made later; the binding stands all the same.
    if (bound.data) await api.POST('/tracker-bindings/{id}/sync', pathOf(bound.data.id));
    return bound;
  });

export const useUnbindTracker = () =>
  useTrackerChange((id: string) => api.DELETE('/tracker-bindings/{id}', pathOf(id)));

export const useSyncTrackerBinding = () =>
  useTrackerChange((id: string) => api.POST('/tracker-bindings/{id}/sync', pathOf(id)));

/** The project keeps the issues as its own and stops copying. */
export const useMoveTrackerBinding = () =>
  useTrackerChange((id: string) => api.POST('/tracker-bindings/{id}/move', pathOf(id)));
