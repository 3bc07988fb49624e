// What people do with sessions and the computers that run them.
import type { QueryClient } from '@tanstack/react-query';

import type { Sending } from '@/core/hub/changes/use-change';
import { refreshKeys, useChange } from '@/core/hub/changes/use-change';
import { api, unwrap } from '@/core/hub/client/api';
import { SENT_SURELY } from '@/core/hub/client/hub-client';
import { pathOf } from '@/core/hub/client/path-of';
import { expectNews } from '@/core/hub/reads/lost-hub';
import { KIND } from '@/core/session/log/log-event';
import type { Thread } from '@/core/session/thread';
import type { WireRecord } from '@/lib/wire-data';
import { isRecord, recordOf } from '@/lib/wire-data';

import type { StartWords } from './arrivals';
import { commitArrival, eventArrival, messageArrival, startArrival } from './arrivals';
import { inConversation } from './beside-queue';
import { interruptThread } from './interrupt';
import { cachedLog } from './log';
import { sendThreadMessage, steerThread } from './messages';
import { inRepo, threadKeys } from './queries';
import type { AgentChoice, StartThreadBody, ThreadAnswerBody, ThreadChange } from './records';

/** An empty answer has been filled up to a whole session by the time it comes here, but its id is still empty. */
export const isThread = (answer: unknown): answer is Thread =>
  isRecord(answer) && answer.id !== '' && 'last_seq' in answer && 'machine_id' in answer;

function showThread(client: QueryClient, id: string, answer: unknown) {
  if (!isThread(answer)) return;
  client.setQueryData(threadKeys.thread(id), answer);
  const log = cachedLog(client, id)?.state;
  // A stale log also lacks what the phone has missed, and nobody tells of that.
  if (log?.data && !log.isInvalidated && log.data.lastSeq < answer.last_seq) expectNews();
}

/** Call it after an action. The answer is the session as it is now, and every list may be out of date. */
export function threadChanged(client: QueryClient, id: string, answer: unknown) {
  showThread(client, id, answer);
  void refreshKeys(client, [threadKeys.threads]);
}

export const useThreadChange = <Call = void>(
  id: string,
  sending: Sending<Thread, Call> & { failure?: string | null },
) =>
  useChange({
    ...sending,
    onSuccess: (answer, _call, client) => showThread(client, id, answer),
    refresh: [threadKeys.threads],
    wait: false,
  });

export const useStartThread = () =>
  useChange({
    run(body: StartThreadBody, client, once) {
      const { project_id, issue_id, text, attachments } = body;
      const words: StartWords = { project_id, issue_id, text, attachments };
      return once(startArrival(client, body), words, () => unwrap(api.POST('/threads', { body })));
    },
    failure: 'Not started',
    onSuccess: (thread, _body, client) => showThread(client, thread.id, thread),
    refresh: [threadKeys.threads],
    wait: false,
  });

interface Message {
  text: string;
  /** The ids of uploaded files. */
  attachments?: string[];
}

const useMessage = (id: string, post: typeof sendThreadMessage) =>
  useChange({
    run: ({ text, attachments }: Message, client, once) =>
      post(id, text, attachments, undefined, (message, go) =>
        inConversation(id, () => once(messageArrival(client, id, message), message, go)),
      ),
    failure: 'Not sent',
    onSuccess: (thread, _message, client) => threadChanged(client, id, thread),
  });

export const useSendThreadMessage = (id: string) => useMessage(id, sendThreadMessage);
export const useSteerThread = (id: string) => useMessage(id, steerThread);

/** Others may have answered the same question meanwhile, or another one. */
const isAnswer =
  ({ request_id, allow, always = false, answers = {} }: ThreadAnswerBody) =>
  (data: WireRecord) =>
    data.request_id === request_id &&
    (data.allow === true) === allow &&
    (data.always === true) === always &&
    Object.entries(answers).every(([question, answer]) => recordOf(data.answers)[question] === answer);

export const useAnswerThread = (id: string) =>
  useThreadChange(id, {
    send: (body: ThreadAnswerBody) => api.POST('/threads/{id}/answers', { ...pathOf(id), body }),
    arrival: (client, body) => eventArrival(client, id, KIND.answer, isAnswer(body)),
  });

export const useUpdateThread = (id: string, failure?: null) =>
  useThreadChange(id, {
    send: (body: ThreadChange) => api.PATCH('/threads/{id}', { ...pathOf(id), body }),
    failure,
  });

export const useSwitchThread = (id: string) =>
  useThreadChange(id, {
    send: (body: AgentChoice) => api.POST('/threads/{id}/switch', { ...pathOf(id), body }),
    arrival: (client) => eventArrival(client, id, KIND.switched),
  });

export const useInterruptThread = (id: string) =>
  useThreadChange(id, { run: (_call: void, client) => interruptThread(client, id) });

// The git actions on a session's working copy. `repo` is empty for its only repository.

const useCopyChange = <Answer, Call = void>(id: string, sending: Sending<Answer, Call> & { failure: string }) =>
  useChange({ ...sending, refresh: [threadKeys.copy(id)] });

export const useCommitThread = (id: string, repo = '') =>
  useCopyChange(id, {
    send: (message: string) =>
      api.POST('/threads/{id}/commit', { ...pathOf(id), body: { message, repo: repo || undefined } }),
    arrival: (client, message) => commitArrival(client, id, repo, message),
    failure: 'Not committed',
  });

export const usePushThread = (id: string, repo = '') =>
  useCopyChange(id, {
    send: () => api.POST('/threads/{id}/push', { ...inRepo(id, repo, {}), ...SENT_SURELY }),
    arrival: 'What is on origin already is not pushed twice.',
    failure: 'Not pushed',
  });

export const useOpenPullRequest = (id: string, repo = '') =>
  useCopyChange(id, {
    send: () => api.POST('/threads/{id}/pull-request', { ...inRepo(id, repo, {}), ...SENT_SURELY }),
    arrival: 'GitHub takes one pull request from a branch.',
    failure: 'Pull request not opened',
  });

export const useCreatePairingCode = () =>
  useChange({ send: () => api.POST('/machines/pairing-codes'), arrival: 'A code that nobody got is never used.' });
