// What people do with sessions and the computers that run them.
import type { QueryClient } from '@tanstack/react-query';
import { useMutation } from '@tanstack/react-query';

import type { CallResult } from '@/core/hub/client/api';
import { api, unwrap } from '@/core/hub/client/api';
import { postOnce } from '@/core/hub/post-once';
import type { Sending } from '@/core/hub/use-change';
import { refreshKeys, useChange } from '@/core/hub/use-change';
import type { Thread } from '@/core/session/thread';
import { isRecord } from '@/lib/wire-data';

import { messageArrival, startArrival } from './arrivals';
import { interruptThread, liftStop } from './interrupt';
import { sendThreadMessage, steerThread } from './messages';
import { threadKeys } from './queries';
import type { AgentChoice, StartThreadBody, ThreadAnswerBody, ThreadChange } from './records';

/** An empty answer has been filled up to a whole session by now, but for its id. */
const isThread = (answer: unknown): answer is Thread =>
  isRecord(answer) && answer.id !== '' && 'last_seq' in answer && 'machine_id' in answer;

function showThread(client: QueryClient, id: string, answer: unknown) {
  if (isThread(answer)) client.setQueryData(threadKeys.thread(id), answer);
}

/** After an action: its answer is the session as it is now, and every list may be out of date. */
export function threadChanged(client: QueryClient, id: string, answer: unknown) {
  showThread(client, id, answer);
  void refreshKeys(client, [threadKeys.threads]);
}

const useThreadChange = <Call = void>(id: string, sending: Sending<Thread, Call>) =>
  useChange({
    ...sending,
    onSuccess: (answer, _call, client) => showThread(client, id, answer),
    refresh: [threadKeys.threads],
    wait: false,
  });

export const useStartThread = () =>
  useChange({
    send: (body: StartThreadBody) => api.POST('/threads', { body }),
    arrival: startArrival,
    failure: 'Not started',
    onSuccess: (thread, _body, client) => threadChanged(client, thread.id, thread),
  });

interface Message {
  text: string;
  /** The ids of uploaded files. */
  attachments?: string[];
}

const useMessage = (id: string, post: typeof sendThreadMessage) =>
  useChange({
    run: ({ text, attachments }: Message, client) =>
      post(id, text, attachments, undefined, (message, go) =>
        postOnce(messageArrival(client, id, message), message, go),
      ),
    failure: 'Not sent',
    onSuccess(thread, _message, client) {
      threadChanged(client, id, thread);
      liftStop(client, id);
    },
  });

export const useSendThreadMessage = (id: string) => useMessage(id, sendThreadMessage);
export const useSteerThread = (id: string) => useMessage(id, steerThread);

export const useAnswerThread = (id: string) =>
  useThreadChange(id, {
    send: (body: ThreadAnswerBody) => api.POST('/threads/{id}/answers', { params: { path: { id } }, body }),
    arrival: 'A question is answered once.',
  });

export const useUpdateThread = (id: string) =>
  useThreadChange(id, { send: (body: ThreadChange) => api.PATCH('/threads/{id}', { params: { path: { id } }, body }) });

export const useSwitchThread = (id: string) =>
  useThreadChange(id, {
    send: (body: AgentChoice) => api.POST('/threads/{id}/switch', { params: { path: { id } }, body }),
    arrival: 'It sets the agent.',
  });

export const useCompactThread = (id: string) =>
  useThreadChange(id, {
    send: () => api.POST('/threads/{id}/compact', { params: { path: { id } } }),
    arrival: 'A short conversation stays short.',
  });

export const useInterruptThread = (id: string) =>
  useThreadChange(id, { run: (_call: void, client) => interruptThread(client, id) });

// The git actions on a session's working copy. `repo` is empty for its only repository.

/** The working copy tells what became of them: a commit leaves nothing for a second one. */
const useCopyChange = <Answer, Call = void>(
  id: string,
  failure: string,
  send: (call: Call) => Promise<CallResult<Answer>>,
) =>
  useChange({
    send,
    arrival: 'The working copy tells what became of it.',
    failure,
    refresh: [threadKeys.copy(id)],
    wait: false,
  });

const repoPart = (repo: string) => (repo ? { repo } : {});

export const useCommitThread = (id: string, repo = '') =>
  useCopyChange(id, 'Not committed', (message: string) =>
    api.POST('/threads/{id}/commit', { params: { path: { id } }, body: { message, ...repoPart(repo) } }),
  );

export const usePushThread = (id: string, repo = '') =>
  useCopyChange(id, 'Not pushed', () =>
    api.POST('/threads/{id}/push', { params: { path: { id }, query: repoPart(repo) } }),
  );

export const useOpenPullRequest = (id: string, repo = '') =>
  useCopyChange(id, 'Pull request not opened', () =>
    api.POST('/threads/{id}/pull-request', { params: { path: { id }, query: repoPart(repo) } }),
  );

export const useCreatePairingCode = () =>
  useChange({ send: () => api.POST('/machines/pairing-codes'), arrival: 'A code that nobody got is never used.' });

export const useRemoveMachine = () =>
  useChange({
    send: (id: string) => api.DELETE('/machines/{id}', { params: { path: { id } } }),
    refresh: [threadKeys.machines],
  });

// The rest of the hub's interface. No screen uses it yet.

/** For a hub that may keep the start for later instead of making a session at once. */
export const useStartSession = () =>
  useMutation({
    mutationFn: async (body: StartThreadBody) => {
      const answer: unknown = await unwrap(api.POST('/threads', { body }));
      return isThread(answer) ? { thread: answer } : { queued: answer };
    },
    onSuccess: ({ thread }, _body, _marks, { client }) => {
      if (thread) client.setQueryData(threadKeys.thread(thread.id), thread);
      void refreshKeys(client, [threadKeys.threads, ['start-queue']]);
    },
  });

/** Hands over a waiting steer at once. */
export const steerThreadNow = (id: string, steer: string) =>
  unwrap(api.POST('/threads/{id}/steers/{steer}/now', { params: { path: { id, steer } } }));

export const useSteerNow = (id: string, steer: string) => useMutation({ mutationFn: () => steerThreadNow(id, steer) });

export const saveThreadFile = (id: string, repo: string, path: string, text: string, base_hash: string) =>
  unwrap(
    api.PUT('/threads/{id}/files', { params: { path: { id } }, body: { path, text, base_hash, ...repoPart(repo) } }),
  );

export const threadTerminalRunning = async (id: string, n: number, signal?: AbortSignal) =>
  (await unwrap(api.GET('/threads/{id}/terminals/{n}', { params: { path: { id, n } }, signal }))).running;

export const endThreadTerminal = (id: string, n: number) =>
  unwrap(api.DELETE('/threads/{id}/terminals/{n}', { params: { path: { id, n } } }));
