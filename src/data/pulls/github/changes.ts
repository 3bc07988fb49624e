import { api } from '@/core/hub/client/api';
import { pathOf } from '@/core/hub/client/path-of';
import { queryKeys } from '@/core/hub/query-keys';
import { newIn } from '@/core/hub/post-once';
import { useChange } from '@/core/hub/use-change';

import { pullActionKeys, pullActionsQuery, pullKeys } from './queries';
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

// No screen makes the changes that follow yet.

export const useLinkThreadPull = (thread: string) =>
  useChange({
    send: (body: object) => api.POST('/threads/{id}/pull-requests', { ...pathOf(thread), body }),
    arrival: 'No screen does it yet.',
    onSuccess: ({ pull_requests }, _body, client) => client.setQueryData(pullKeys.thread(thread), pull_requests),
  });

const linkPath = (thread: string, pull: string) => ({ params: { path: { id: thread, pull_id: pull } } });

export const useWatchThreadPull = (thread: string) =>
  useChange({
    send: ({ pullId, watching }: { pullId: string; watching: boolean }) =>
      api.PATCH('/threads/{id}/pull-requests/{pull_id}', { ...linkPath(thread, pullId), body: { watching } }),
    refresh: [pullKeys.thread(thread)],
  });

export const useUnlinkThreadPull = (thread: string) =>
  useChange({
    send: (pull: string) => api.DELETE('/threads/{id}/pull-requests/{pull_id}', linkPath(thread, pull)),
    refresh: [pullKeys.thread(thread)],
  });

/** Asks GitHub anew what the hub may do there. */
export const useCheckGitHubAccess = () =>
  useChange({
    send: () => api.GET('/github/permissions', { params: { query: { check: true } } }),
    onSuccess: ({ installations }, _call, client) => client.setQueryData(pullActionKeys.access(false), installations),
    refresh: [pullActionKeys.allAbilities],
  });

export const useSetProjectPullRules = (project: string) =>
  useChange({
    send: (body: object) => api.PUT('/projects/{id}/pull-rules', { ...pathOf(project), body }),
    onSuccess: (rules, _body, client) => client.setQueryData(pullActionKeys.rules(project), rules),
  });
