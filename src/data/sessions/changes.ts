import { useMutation } from '@tanstack/react-query';

import { api, unwrap } from '@/core/hub/client/api';
import { pathOf } from '@/core/hub/client/path-of';
import { newIn } from '@/core/hub/post-once';
import { forkArrival } from '@/core/hub/threads/arrivals';
import { threadKeys } from '@/core/hub/threads/queries';
import { refreshKeys, useChange } from '@/core/hub/use-change';
import { clearStopAsked } from '@/core/session/session-marks';

import { sideChatKey, sideChatQuery, sideChatsKey } from './queries';
import type { SideChat, SideChatMessage } from './records';

/** `repo` is empty for the session's only repository. */
const copyPath = (thread: string, repo: string) => ({
  params: { path: { id: thread }, query: { repo: repo || undefined } },
});

/** Gets the new commits from origin, and gives origin those of the session. */
export const useSyncThread = (thread: string, repo = '') =>
  useMutation({
    mutationFn: async () => {
      const { commits, remote } = await unwrap(api.POST('/threads/{id}/pull', copyPath(thread, repo)));
      if (remote.ahead > 0) await unwrap(api.POST('/threads/{id}/push', copyPath(thread, repo)));
      return { pulled: commits, pushed: remote.ahead > 0 };
    },
    onSettled: (_answer, _error, _call, _marks, { client }) => void refreshKeys(client, [threadKeys.copy(thread)]),
  });

/** Drafts a message for what is not committed yet. */
export const useWriteCommitMessage = (thread: string, repo = '') =>
  useMutation({
    mutationFn: async () => (await unwrap(api.POST('/threads/{id}/commit-message', copyPath(thread, repo)))).message,
  });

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
    arrival: 'What has ended stays ended.',
  });

export const useAskSide = (thread: string) =>
  useChange({
    send: (question: string) => api.POST('/threads/{id}/side-chat', { ...pathOf(thread), body: { question } }),
    arrival: (client, question) => newIn(client, sideChatQuery(thread), (asked) => asked.question === question),
    // A read may have brought it already.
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
    onSuccess: (_answer, _call, client) => client.setQueryData<SideChatMessage[]>(sideChatKey(thread), []),
  });

// No screen does what follows yet.

/** Writes a plan that the agent proposed into the working copy. */
export const useSaveThreadPlan = (thread: string) =>
  useChange({
    send: (body: object) => api.POST('/threads/{id}/plans', { ...pathOf(thread), body }),
    arrival: 'No screen does it yet.',
    refresh: [threadKeys.copy(thread)],
  });

/** For an agent that does not heed a stop. */
export const useForceStopThread = (thread: string) =>
  useChange({
    send: () => api.POST('/threads/{id}/restart', { params: { path: { id: thread }, query: { force: true } } }),
    arrival: 'No screen does it yet.',
    onSuccess: () => clearStopAsked(thread),
    refresh: [threadKeys.thread(thread)],
  });

const chatPath = (thread: string, chat: string) => ({ params: { path: { id: thread, side_id: chat } } });

const others = (chats: SideChat[] = [], id: string) => chats.filter((chat) => chat.id !== id);

export const useStartSideChat = (thread: string) =>
  useChange({
    send: (body: object) => api.POST('/threads/{id}/side-chats', { ...pathOf(thread), body }),
    arrival: 'No screen does it yet.',
    onSuccess: (chat, _body, client) =>
      client.setQueryData<SideChat[]>(sideChatsKey(thread), (chats) => [chat, ...others(chats, chat.id)]),
  });

export const useSendSideChat = (thread: string) =>
  useChange({
    send: ({ sideId, text }: { sideId: string; text: string }) =>
      api.POST('/threads/{id}/side-chats/{side_id}/messages', { ...chatPath(thread, sideId), body: { text } }),
    arrival: 'No screen does it yet.',
    refresh: [sideChatsKey(thread)],
  });

export const useStopSideChat = (thread: string) =>
  useChange({
    send: (id: string) => api.POST('/threads/{id}/side-chats/{side_id}/stop', chatPath(thread, id)),
    arrival: 'No screen does it yet.',
  });

export const useDeleteSideChat = (thread: string) =>
  useChange({
    send: (id: string) => api.DELETE('/threads/{id}/side-chats/{side_id}', chatPath(thread, id)),
    onSuccess: (_answer, id, client) => {
      client.setQueryData<SideChat[]>(sideChatsKey(thread), (chats) => chats && others(chats, id));
      client.removeQueries({ queryKey: threadKeys.log(id) });
    },
  });

export const useContinueSideChat = (thread: string) =>
  useChange({
    send: (id: string) => api.POST('/threads/{id}/side-chats/{side_id}/continue', chatPath(thread, id)),
    arrival: 'No screen does it yet.',
  });
