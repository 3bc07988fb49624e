/*
 * Changes which pull requests are linked to a session, has the hub's access to GitHub checked, and
 * stores a project's pull rules. Where the answer carries the new state, it goes straight into the
 * query cache under the key that the matching query reads. Watching and unlinking hand the
 * session's key to `useManagedChange` instead.
 */
import { useChange } from '@/core/hub/changes/use-change';
import { api } from '@/core/hub/client/api';
import { pathOf } from '@/core/hub/client/path-of';
import { useManagedChange } from '@/core/hub/manage/managed-change';
import { pullActionKeys, pullKeys } from '../queries';

export const useLinkThreadPull = (thread: string) =>
  useChange({
    send: (body: object) => api.POST('/threads/{id}/pull-requests', { ...pathOf(thread), body }),
    arrival: 'No screen does it yet.',
    onSuccess: ({ pull_requests }, _body, client) => client.setQueryData(pullKeys.thread(thread), pull_requests),
  });

const linkPath = (thread: string, pull: string) => ({ params: { path: { id: thread, pull_id: pull } } });

export const useWatchThreadPull = (thread: string) =>
  useManagedChange([pullKeys.thread(thread)], ({ pullId, watching }: { pullId: string; watching: boolean }) =>
    api.PATCH('/threads/{id}/pull-requests/{pull_id}', { ...linkPath(thread, pullId), body: { watching } }),
  );

export const useUnlinkThreadPull = (thread: string) =>
  useManagedChange([pullKeys.thread(thread)], (pull: string) =>
    api.DELETE('/threads/{id}/pull-requests/{pull_id}', linkPath(thread, pull)),
  );

/** Asks GitHub anew what the hub may do there. */
export const useCheckGitHubAccess = () =>
  useChange({
    send: () => api.GET('/github/permissions', { params: { query: { check: true } } }),
    // The list goes under `access(false)` although the call asked with `check: true`, because that
    // is the key `githubAccessQuery` reads. Under `access(true)` its readers would keep the old
    // list.
    onSuccess: ({ installations }, _call, client) => client.setQueryData(pullActionKeys.access(false), installations),
    refresh: [pullActionKeys.allAbilities],
  });

export const useSetProjectPullRules = (project: string) =>
  useChange({
    send: (body: object) => api.PUT('/projects/{id}/pull-rules', { ...pathOf(project), body }),
    onSuccess: (rules, _body, client) => client.setQueryData(pullActionKeys.rules(project), rules),
  });
