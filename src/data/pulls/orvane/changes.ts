import { lasting, newIn, nowSays } from '@/core/hub/changes/arrival';
import type { Sending } from '@/core/hub/changes/use-change';
import { refreshKeys, useChange } from '@/core/hub/changes/use-change';
import { api } from '@/core/hub/client/api';
import { pathOf } from '@/core/hub/client/path-of';
import { threadKeys } from '@/core/hub/threads/queries';

import { orvanePullKeys, orvanePullQuery, threadOrvanePullsQuery } from './queries';
import type { OrvanePull } from './records';

interface Draft {
  title: string;
  body: string;
  /** Blank for the default branch of origin. */
  base: string;
}

/** Opens one from the branch of a session. `repo` is empty when the session has only one repository. */
export const pullArrival = lasting('pull request', (client, thread: string, title: string) =>
  newIn(client, threadOrvanePullsQuery(thread), (pull) => pull.title === title),
);

export const useOpenOrvanePull = (thread: string, repo: string) =>
  useChange({
    send: ({ title, body, base }: Draft) =>
      api.POST('/threads/{id}/orvane-pulls', {
        ...pathOf(thread),
        body: {
          title,
          body: body.trim() ? body : undefined,
          base: base.trim() || undefined,
          repo: repo || undefined,
        },
      }),
    arrival: (client, { title }) => pullArrival(client, thread, title),
    failure: 'Pull request not opened',
    refresh: [threadKeys.copy(thread), orvanePullKeys.all],
    wait: false,
  });

/** A change of a pull request. Its answer shows at once, while everything around it is refetched. */
export const usePullChange = <Call = void>(id: string, sending: Sending<OrvanePull, Call> & { failure?: string }) =>
  useChange({
    ...sending,
    onSuccess: (pull, _call, client) => {
      client.setQueryData(orvanePullKeys.pull(id), pull);
      if (pull.thread_id) void refreshKeys(client, [threadKeys.copy(pull.thread_id)]);
    },
    refresh: [orvanePullKeys.all],
    wait: false,
  });

export const useMergeOrvanePull = (id: string) =>
  usePullChange(id, {
    send: () => api.POST('/orvane-pulls/{id}/merge', pathOf(id)),
    arrival: (client) => nowSays(client, orvanePullQuery(id), (pull) => (pull.state === 'merged' ? pull : undefined)),
    failure: 'Not merged',
  });

/** Closes a pull request, or opens it again. */
export const useUpdateOrvanePull = (id: string) =>
  usePullChange(id, {
    send: (body: { state: 'open' | 'closed' }) => api.PATCH('/orvane-pulls/{id}', { ...pathOf(id), body }),
  });
