/*
 * Holds the changes a user can make to a session: sync, commit message, fork, stopping a job and
 * side questions. Each hook hands useChange a request and, where needed, the keys to read again
 * afterwards. Some also give an arrival, which looks in the hub's own data for the result of the
 * request: a new fork, a log entry or a new question.
 */
import type { Arrival } from '@/core/hub/changes/arrival';
import { ARRIVED, knownUntil, lasting, newIn, readAnew } from '@/core/hub/changes/arrival';
import { useChange } from '@/core/hub/changes/use-change';
import { api, unwrap } from '@/core/hub/client/api';
import { SENT_SURELY } from '@/core/hub/client/hub-client';
import { pathOf } from '@/core/hub/client/path-of';
import { logSays } from '@/core/hub/threads/arrivals';
import { inRepo, threadKeys, threadQuery } from '@/core/hub/threads/queries';
import { KIND } from '@/core/session/log/log-event';
import type { Thread } from '@/core/session/thread';
import { listOf, recordOf } from '@/lib/wire-data';

import { threadAgentsQuery } from './agents/queries';
import { sideChatKey, sideChatQuery } from './queries';
import type { SideChatMessage } from './records';

/** Gets the new commits from origin, and gives origin those of the session. Doing both twice does no harm. */
export const useSyncThread = (thread: string, repo = '') =>
  useChange({
    // The pull has to come first, because its answer tells how many commits origin still lacks.
    // With `ahead` at 0 the push is left out and `pushed` is false. If the pull fails, `unwrap`
    // throws and nothing is pushed.
    run: async () => {
      const call = { ...inRepo(thread, repo, {}), ...SENT_SURELY };
      const { commits, remote } = await unwrap(api.POST('/threads/{id}/pull', call));
      if (remote.ahead > 0) await unwrap(api.POST('/threads/{id}/push', call));
      return { pulled: commits, pushed: remote.ahead > 0 };
    },
    failure: 'Not synced',
    refresh: [threadKeys.copy(thread)],
    wait: false,
  });

/** Drafts a message for what is not committed yet. */
export const useWriteCommitMessage = (thread: string, repo = '') =>
  useChange({
    run: async () => (await unwrap(api.POST('/threads/{id}/commit-message', inRepo(thread, repo, {})))).message,
    failure: null,
  });

/**
 * Finds a new fork by reading the session's list of related sessions anew.
 */
const forkArrival = lasting('fork', (client, thread: string): Arrival<Thread, string> => ({
  address: `forks ${thread}`,
  known: () => knownUntil(),
  async find(since) {
    const { sessions } = await readAnew(client, threadAgentsQuery(thread));
    // Both times are strings and are compared as text, so they must share one format for the order
    // to be right. Forks made at or before `since` do not count.
    const fork = sessions.find(({ relation, created_at }) => relation === 'fork' && created_at > since);
    // The list has only part of a thread's fields, so the whole thread is fetched by its id.
    // Without a match the result is undefined.
    return fork && client.fetchQuery(threadQuery(fork.id));
  },
}));

export const useForkThread = (thread: string) =>
  useChange({
    send: (body: { seq: number }) => api.POST('/threads/{id}/fork', { ...pathOf(thread), body }),
    arrival: (client) => forkArrival(client, thread),
    failure: 'Not forked',
    refresh: [threadKeys.threads],
    wait: false,
  });

/** Stops one background job. The session's log tells when it has ended. */
export const useStopThreadTask = (thread: string) =>
  useChange({
    send: (task: string) => api.POST('/threads/{id}/tasks/{task}/stop', { params: { path: { id: thread, task } } }),
    // The job counts as stopped once a background event in the log no longer lists its id. While
    // the id is still there the callback returns undefined.
    arrival: (client, task) =>
      logSays(client, thread, KIND.background, ({ tasks }) =>
        listOf(tasks).some((one) => recordOf(one).id === task) ? undefined : ARRIVED,
      ),
  });

/**
 * A question is recognised by its exact text, since its id is known only from the hub's answer.
 */
export const sideArrival = lasting('side question', (client, thread: string, question: string) =>
  newIn(client, sideChatQuery(thread), (asked) => asked.question === question),
);

export const useAskSide = (thread: string) =>
  useChange({
    send: (question: string) => api.POST('/threads/{id}/side-chat', { ...pathOf(thread), body: { question } }),
    arrival: (client, question) => sideArrival(client, thread, question),
    failure: 'Not asked',
    // The question may be in the list already, if it was read meanwhile.
    onSuccess: (asked, _question, client) =>
      client.setQueryData<SideChatMessage[]>(sideChatKey(thread), (messages = []) =>
        messages.some(({ id }) => id === asked.id) ? messages : [...messages, asked],
      ),
    refresh: [sideChatKey(thread)],
    wait: false,
  });

export const useClearSide = (thread: string) =>
  useChange({
    send: () => api.DELETE('/threads/{id}/side-chat', pathOf(thread)),
    // Empties the list in the cache as soon as the hub has agreed, without waiting for the
    // refresh.
    onSuccess: (_answer, _call, client) => client.setQueryData<SideChatMessage[]>(sideChatKey(thread), []),
    refresh: [sideChatKey(thread)],
    wait: false,
  });
