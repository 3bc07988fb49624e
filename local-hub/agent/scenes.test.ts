/*
 * Plays whole turns of the scripted agent through the API calls of the app, then checks what the
 * hub's calls and threads say. With a pace of 0 a turn has ended, or stands at a question, once
 * the sending call is back, so most checks can follow at once. Only the restart test has to catch
 * a turn halfway, with a slower pace and a fake clock. The tests share one hub, so later ones see
 * what earlier ones left in a session.
 */
import { api, unwrap } from '@/core/hub/client/api';
import { pathOf } from '@/core/hub/client/path-of';
import { sendThreadMessage } from '@/core/hub/threads/messages';
import { KIND } from '@/core/session/log/log-event';

import { threadIn } from '../areas/sessions';
import { testPhone } from '../testing/phone';

const { hub } = testPhone('p-mara');
const company = hub.companies[0]!;

// The hub outlives the single test: a pace left at 1000 would make the next turns wait for timers.
afterEach(() => {
  jest.useRealTimers();
  hub.agent.pace = 0;
});

test('a session that the agent starts works by itself, and each knows of the other', async () => {
  const id = 't-tidewater-13';
  await sendThreadMessage(id, 'Please delegate the note.');
  const { sessions } = await unwrap(api.GET('/threads/{id}/agents', pathOf(id)));
  // `startSession` plays the new session's whole turn while the first one still runs, so both are
  // done here.
  expect(sessions).toMatchObject([{ relation: 'started', state: 'idle', activity: { kind: 'text' } }]);
  expect(await unwrap(api.GET('/threads/{id}/agents', pathOf(sessions[0]!.id)))).toMatchObject({ started_by: { id } });
});

test('a turn that a restart holds up can be stopped meanwhile', async () => {
  const thread = threadIn(company, 't-tidewater-14');
  jest.useFakeTimers({ advanceTimers: true });
  hub.agent.pace = 1000;
  await sendThreadMessage(thread.id, 'Survive a restart.');
  // Each round is one streamed word at this pace. The cap of 500 ends the loop if the restart
  // never comes.
  for (let step = 0; step < 500 && !thread.continue_at; step += 1) jest.advanceTimersByTime(1000);
  expect(thread).toMatchObject({ state: 'idle', continue_device: 'Mara’s MacBook Pro' });

  const { last_seq, continue_at } = await unwrap(api.POST('/threads/{id}/interrupt', pathOf(thread.id)));
  // `restart` waits 150 words, here 150 seconds. An hour would fire any timer that outlived the
  // interrupt, and its events would raise `last_seq`.
  jest.advanceTimersByTime(3_600_000);
  expect([continue_at, thread.last_seq]).toEqual([undefined, last_seq]);
});

test.each([
  ['the default login', 't-tidewater-23', '', ['.claude-private', '.claude-trial']],
  ['the default login by its name', 't-tidewater-5', '.claude', []],
  ['a login without a card', 't-tidewater-25', '.claude', []],
])('the plan’s limit stops a session with %s until that is free again', async (_login, id, account, others) => {
  await api.POST('/threads/{id}/switch', { ...pathOf(id), body: { provider: 'claude', account } });
  const wait = () => unwrap(api.GET('/threads/{id}/limit-wait', pathOf(id)));
  expect(await wait()).toMatchObject({ limited: false });
  await sendThreadMessage(id, 'Go on until you hit the limit.');
  // `toMatchObject` compares arrays by length and order, so an empty list means that no other
  // login is offered.
  expect(await wait()).toMatchObject({
    limited: true,
    resume_at: expect.any(String),
    switch_to: others.map((other) => ({ account: other })),
  });
  // It is done since yesterday, and has the same login.
  expect(await unwrap(api.GET('/threads/{id}/limit-wait', pathOf('t-tidewater-22')))).toEqual({ limited: false });
});

test('an agent goes on once it has its secret, also when somebody has written to it meanwhile', async () => {
  const thread = threadIn(company, 't-tidewater-13');
  await sendThreadMessage(thread.id, 'Use the secret.');
  const { data } = company.logs.get(thread.id).findLast(({ kind }) => kind === KIND.secretRequest)!;
  // The turn stands at "answer", so a steer only joins the inbox. The secret is what moves the
  // turn on.
  await api.POST('/threads/{id}/steer', { ...pathOf(thread.id), body: { text: 'And hurry.' } });
  await api.POST('/threads/{id}/secret-requests/{request_id}', {
    params: { path: { id: thread.id, request_id: String(data.request_id) } },
    body: { value: 'gull', to_sessions: false },
  });
  expect(thread.state).toBe('idle');
});
