/*
 * Runs the change hooks against a test hub while either the request or the answer of a call gets
 * lost, and checks what the caller is told. A lost request must end in a network error, even when
 * the log already holds something similar. When only the answer is lost, the change did happen and
 * must count as done, which the hooks find out from the session or its log.
 */
import { log } from 'local-hub/session-log';
import { testPhone } from 'local-hub/testing/phone';
import { testScreen } from 'local-hub/testing/screen';

import { useAnswerThread, useCommitThread } from '@/core/hub/threads/changes';
import { threadDiffQuery, threadQuery } from '@/core/hub/threads/queries';
import { KIND } from '@/core/session/log/log-event';

import { deviceMoveQuery, useMoveToDevice } from './moves';
import { useRewindThread } from './rewinds';
import { useAnswerSecret } from './secrets';

/**
 * Collects the text of each document written through the mock, for the last test to search. Jest
 * lets a mock factory use an outer variable only when its name begins with "mock".
 */
const mockWritten: string[] = [];
jest.mock('@/platform/documents', () => ({
  readDocument: () => null,
  writeDocument: (_name: string, text: string) => void mockWritten.push(text),
}));

const phone = testPhone();
const { hub } = phone;
const { show, change } = testScreen(phone);

const ID = 't-tidewater-13';
const company = hub.companies[0]!;
const thread = company.threads.find(({ id }) => id === ID)!;

test('a commit with the words of the one before it is not taken for that one', async () => {
  await show(threadDiffQuery(ID, 'uncommitted'));
  // Both attempts send the same message, so its words cannot tell them apart; only what gets lost
  // differs.
  const commit = (lose: 'request' | 'answer') => change(() => useCommitThread(ID), `${thread.title}\n\nNow.`, { lose });
  expect(await commit('request')).toMatchObject({ error: { code: 'network' } });
  expect(await commit('answer')).toMatchObject({ answer: { branch: thread.branch } });
});

test('what somebody else did meanwhile is not taken for what was lost', async () => {
  await show(threadQuery(ID));
  const others = (kind: string, data: Record<string, unknown>) => log({ hub, company }, thread, { kind, data });
  const answer = { request_id: 'q', allow: true, answers: { 'Which pump?': 'The one in Cork' } };
  // Each of these events misses the change below in one point: the same request with another
  // answer, the same answer to another request, and a rewind to 1 where 2 is sent.
  others(KIND.answer, { ...answer, answers: { 'Which pump?': 'Any' } });
  others(KIND.answer, { ...answer, request_id: 'another' });
  others(KIND.rewound, { seq: 1 });
  const lost = { error: { code: 'network' } };
  expect(await change(() => useAnswerThread(ID), answer, { lose: 'request' })).toMatchObject(lost);
  expect(await change(() => useRewindThread(ID), { seq: 2, files: false }, { lose: 'request' })).toMatchObject(lost);
});

test('a session that is on its way to another device has been handed off', async () => {
  // The hook takes the target's name from this cached preview. The session still has its old
  // `machine_id` while it is on its way, so `moving_to` can be recognised only by that name.
  await show(deviceMoveQuery(ID, 'm-bench'));
  hub.agent.pace = 1000;
  const { answer } = await change(() => useMoveToDevice(ID), { machine_id: 'm-bench' }, { lose: 'answer' });
  expect(answer).toMatchObject({ machine_id: 'm-mara-laptop', moving_to: expect.any(String) });
  hub.agent.stop(thread);
});

test('a secret whose answer is lost is given, and never lies in a file', async () => {
  hub.agent.pace = 0;
  hub.agent.answer({ hub, company }, thread, 'a secret');
  // The newest request is the one that the line above caused, and the answer has to carry its id.
  const { request_id } = company.logs.get(ID).findLast(({ kind }) => kind === KIND.secretRequest)!.data;
  const answer = { requestId: String(request_id), value: 'hunter2', to_sessions: true };
  expect(await change(() => useAnswerSecret(ID), answer, { lose: 'answer' })).not.toHaveProperty('error');
  expect(mockWritten.join()).not.toContain('hunter2');
});
