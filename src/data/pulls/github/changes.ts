import { api } from '@/core/hub/client/api';
import { pathOf } from '@/core/hub/client/path-of';
import { queryKeys } from '@/core/hub/query-keys';
import { newIn } from '@/core/hub/post-once';
import { useChange } from '@/core/hub/use-change';

import { pullActionsQuery } from './queries';
import type { PullActionBody } from './records';

/** The hub acts on GitHub and records who asked for it. */
export const useActOnPull = (id: string) =>
  useChange({
    send: (body: PullActionBody) => api.POST('/pull-requests/{id}/actions', { ...pathOf(id), body }),
    arrival: (client, { action }) =>
      newIn(client, pullActionsQuery(id), (one) => one.action === action && one.via !== 'agent'),
    failure: 'Not done on GitHub',
    // The hub may record a refusal and answer with that record: it is a failure all the same.
    onSuccess: ({ status, error }) => {
      if (status === 'error' || status === 'declined') throw new Error(error || 'GitHub refused it.');
    },
    refresh: [queryKeys.repositories],
    // Reading from GitHub takes seconds.
    wait: false,
  });

/** Allows or declines what an agent asks to do. The answer tells what came of it. */
export const useAnswerPullAction = () =>
  useChange({
    send: ({ actionId, allow }: { actionId: string; allow: boolean }) =>
      api.POST('/pull-request-actions/{id}/answer', { ...pathOf(actionId), body: { allow } }),
    arrival: 'A question is answered once.',
    refresh: [queryKeys.repositories],
    wait: false,
  });
