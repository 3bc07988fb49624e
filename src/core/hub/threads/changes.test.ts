import type { Fault } from 'local-hub/faults';
import { testPhone } from 'local-hub/testing/phone';
import { testScreen } from 'local-hub/testing/screen';

import { onNewsExpected } from '@/core/hub/reads/lost-hub';
import { queued, queueStopped } from '@/core/session/send-queue';
import { stopAskedAt } from '@/core/session/session-marks';
import type { Thread } from '@/core/session/thread';

import { inConversation } from './beside-queue';
import {
  threadChanged,
  useAnswerThread,
  useInterruptThread,
  useSendThreadMessage,
  useSteerThread,
  useUpdateThread,
} from './changes';
import { interruptThread } from './interrupt';
import { threadLogQuery } from './log';
import { steerThread } from './messages';
import { threadKeys, threadQuery, threadsQuery } from './queries';

const phone = testPhone('p-mara');
const { hub, client } = phone;
const company = hub.companies[0]!;
const screen = testScreen(phone);

const idle = company.threads.filter(({ state }) => state === 'idle');
let thread: Thread;
beforeEach(() => {
  thread = idle.pop()!;
  hub.agent.pace = 0;
});

const kindsSince = (seq: number) =>
  company.logs
    .get(thread.id)
    .slice(seq)
    .map(({ kind }) => kind);
const held = () => client.getQueryData(threadKeys.thread(thread.id));

const openQuestion = () =>
  company.logs.get(thread.id).findLast(({ kind }) => kind === 'permission')!.data as { request_id: string };

test('a sent message is in the log and the session is busy before the answer comes', async () => {
  const before = thread.last_seq;
  await screen.show(threadQuery(thread.id), threadsQuery());
  const { answer, asked } = await screen.change(() => useSendThreadMessage(thread.id), { text: 'Check the pump' });
  expect(answer).toMatchObject({ state: 'working', last_seq: before + 1 });
  expect(asked).toEqual([`POST /threads/${thread.id}/messages`, `GET /threads/${thread.id}`, 'GET /threads']);
  expect(held()).toMatchObject({ state: 'idle', last_seq: thread.last_seq });
  const kinds = kindsSince(before);
  expect(kinds[0]).toBe('message');
  expect(kinds).toEqual(expect.arrayContaining(['reasoning', 'tool_call', 'tool_result', 'text']));
  expect(kinds.at(-1)).toBe('turn_done');
});

test('during a turn a steer is read at the next step, and a message waits for its turn', async () => {
  const before = thread.last_seq;
  await screen.change(() => useSendThreadMessage(thread.id), { text: 'Ask me which pump it is' });
  expect(thread.state).toBe('waiting');
  await screen.change(() => useSteerThread(thread.id), { text: 'The left one' });
  await screen.change(() => useSendThreadMessage(thread.id), { text: 'Then write it down' });
  expect(kindsSince(before).slice(-3)).toEqual(['permission', 'message', 'message']);

  const { request_id } = openQuestion();
  await screen.change(() => useAnswerThread(thread.id), { request_id, allow: true });
  const events = company.logs.get(thread.id).slice(before);
  const steer = events.find(({ data }) => data.text === 'The left one')?.data.steer;
  expect(events.find(({ kind }) => kind === 'steered')?.data).toEqual({ request_id: steer, ok: true });
  expect(events.flatMap(({ kind, data }) => (kind === 'turn_done' ? [data.more] : []))).toEqual([true, undefined]);
  expect(thread.state).toBe('idle');
});

test('a stop ends the turn and holds the phone’s queue', async () => {
  hub.agent.pace = 1000;
  await screen.change(() => useSendThreadMessage(thread.id), { text: 'Check the pump' });
  client.setQueryData(threadKeys.queue(thread.id), [queued('Later'), { ...queued('Now'), steer: true }]);
  const { answer } = await screen.change(() => useInterruptThread(thread.id), undefined);
  expect(answer).toMatchObject({ state: 'idle' });
  expect(kindsSince(thread.last_seq - 1)).toEqual(['interrupted']);
  expect(client.getQueryData(threadKeys.queue(thread.id))).toMatchObject([{ stopped: true }, { steer: true }]);
  expect(client.getQueryData<object[]>(threadKeys.queue(thread.id))?.[1]).not.toHaveProperty('stopped');
  expect(stopAskedAt(thread.id)).toBeDefined();

  await screen.change(() => useSendThreadMessage(thread.id), { text: 'Do something else' });
  expect(queueStopped(client.getQueryData(threadKeys.queue(thread.id)))).toBe(true);
});

test('a message that is written after a stop does not overtake it', async () => {
  hub.agent.pace = 1000;
  await screen.change(() => useSendThreadMessage(thread.id), { text: 'Check the pump' });
  hub.faults.follow((call) => (call.endsWith('/interrupt') ? { delay: 100 } : undefined));
  const stop = interruptThread(client, thread.id);
  await inConversation(thread.id, () => steerThread(thread.id, 'Do something else'));
  expect(thread.state).toBe('working');
  expect(kindsSince(thread.last_seq - 2)).toEqual(['interrupted', 'message']);
  await stop;
});

test.each<[string, Fault, boolean]>([
  ['was refused', { status: 409 }, false],
  ['never arrived', { lose: 'request' }, false],
  ['arrived, and only its answer was lost', { lose: 'answer' }, true],
])('a stop that %s', async (_name, fault, stopped) => {
  hub.agent.pace = 1000;
  await client.fetchQuery(threadLogQuery(client, thread.id));
  await screen.change(() => useSendThreadMessage(thread.id), { text: 'Check the pump' });
  client.setQueryData(threadKeys.queue(thread.id), [queued('Later')]);
  const { error } = await screen.change(() => useInterruptThread(thread.id), undefined, fault);
  expect([!error, queueStopped(client.getQueryData(threadKeys.queue(thread.id)))]).toEqual([stopped, stopped]);
});

test.each<Fault | undefined>([undefined, { lose: 'answer' }])('a question is answered once, with %j', async (fault) => {
  await screen.change(() => useSendThreadMessage(thread.id), { text: 'Which pump is it?' });
  const { request_id } = openQuestion();
  const answer = { request_id, allow: true, answers: { 'Which way shall I go?': 'The short one' } };
  expect((await screen.change(() => useAnswerThread(thread.id), answer, fault)).error).toBeUndefined();
  expect(thread.state).toBe('idle');
  const again = await screen.change(() => useAnswerThread(thread.id), answer);
  expect(again.error).toMatchObject({ status: 409 });
});

test('a change of its marks gives the session as it is now', async () => {
  const change = (body: object) => screen.change(() => useUpdateThread(thread.id), body);
  await change({ pinned: true, settled: true, unread: true });
  expect(held()).toMatchObject({ unread: true, pinned_at: expect.any(String), settled_at: expect.any(String) });
  await change({ pinned: false, settled: false, archived: true });
  expect(held()).toMatchObject({ state: 'archived' });
  expect(held()).not.toHaveProperty('pinned_at');
});

test('an empty answer leaves the session on the screen as it is', async () => {
  const before = await client.fetchQuery(threadQuery(thread.id));
  await screen.change(() => useUpdateThread(thread.id), { pinned: true }, { garble: () => ({}) });
  expect(held()).toEqual(before);
});

test('an answer that is no session only makes the lists stale', () => {
  client.setQueryData(threadKeys.thread('t'), { id: 't' });
  threadChanged(client, 't', { id: 't', last_seq: 4 });
  expect(client.getQueryState(threadKeys.thread('t'))).toMatchObject({ data: { id: 't' }, isInvalidated: true });
});

test.each([
  ['kept current', false, 1],
  ['stale since the phone was away', true, 0],
])('news of a change are waited for where the log is %s', async (_log, stale, times) => {
  await client.fetchQuery(threadLogQuery(client, thread.id));
  if (stale) await client.invalidateQueries({ refetchType: 'none' });
  const expected = jest.fn();
  const stop = onNewsExpected(expected);
  threadChanged(client, thread.id, { ...thread, last_seq: thread.last_seq + 1 });
  expect(expected).toHaveBeenCalledTimes(times);
  stop();
});
