import { useChange } from '@/core/hub/changes/use-change';
import { api, unwrap } from '@/core/hub/client/api';
import { pathOf } from '@/core/hub/client/path-of';
import { queryKeys } from '@/core/hub/query-keys';
import { logSays } from '@/core/hub/threads/arrivals';
import { KIND } from '@/core/session/log/log-event';
import { textOf } from '@/lib/wire-data';

import { actionArrival } from './arrivals';
import { pullQuery } from './queries';
import type { GitHubPull, PullActionBody } from './records';

/** What an action makes of the pull request. */
const DONE: Partial<Record<PullActionBody['action'], Partial<GitHubPull>>> = {
  merge: { state: 'closed', merged: true },
  close: { state: 'closed' },
  reopen: { state: 'open' },
  ready: { draft: false },
};

/** The hub acts on GitHub and records who asked for it. */
export const useActOnPull = (id: string) =>
  useChange({
    async run(body: PullActionBody, client, once) {
      const done = await once(actionArrival(client, id, body), body, () =>
        unwrap(api.POST('/pull-requests/{id}/actions', { ...pathOf(id), body })),
      );
      // The hub may answer with the record of a refusal. That counts as a failure.
      if (done.status === 'error' || done.status === 'declined') throw new Error(done.error || 'GitHub refused it.');
      return done;
    },
    failure: 'Not done on GitHub',
    onSuccess: (_done, { action }, client) =>
      client.setQueryData(
        pullQuery(id).queryKey,
        (pull) =>
          pull && { ...pull, item: { ...pull.item, pull_request: { ...pull.item.pull_request, ...DONE[action] } } },
      ),
    refresh: [queryKeys.repositories],
    // Nobody waits for the refresh, as reading from GitHub takes seconds. What has been done shows at once.
    wait: false,
  });

/** Allows or declines what the agent of a session asks to do. The answer tells what came of it. */
export const useAnswerPullAction = (thread: string) =>
  useChange({
    send: ({ actionId, allow }: { actionId: string; allow: boolean }) =>
      api.POST('/pull-request-actions/{id}/answer', { ...pathOf(actionId), body: { allow } }),
    arrival: (client, { actionId }) =>
      logSays(client, thread, KIND.pullAction, ({ action_id, state, error }) =>
        action_id === actionId && state !== 'asked' ? { status: textOf(state), error: textOf(error) } : undefined,
      ),
    refresh: [queryKeys.repositories],
    wait: false,
  });
