/*
 * Drives a local hub through the client API and compares its answers with its logs and with what a
 * live connection was sent. The company taken from the test phone is shared, so a session started
 * by one test is still there for the next. The test of a full hub makes a hub of its own instead.
 */
import { api, unwrap } from '@/core/hub/client/api';
import { openQuestions, logItems } from '@/core/session/log/log-item-builder';
import { readyForNext } from '@/core/session/send-queue';

import { createHub } from '../create-hub';
import { testPhone } from '../testing/phone';

const { hub, session } = testPhone('p-mara');
const company = hub.companies[0]!;

test('the sample sessions keep the hub’s own rules', () => {
  for (const { id, state, last_seq, updated_at } of company.threads) {
    const log = company.logs.get(id);
    // Numbers run from 1 to last_seq without a gap, so a last_seq of 3 wants [1, 2, 3]. The events
    // route counts on this when it turns numbers into places.
    expect(log.map(({ seq }) => seq)).toEqual(Array.from({ length: last_seq }, (_, at) => at + 1));
    expect(log.at(-1)?.at).toBe(updated_at);
    if (state === 'idle') expect(readyForNext(state, log, last_seq)).toBe(true);
    if (state === 'waiting') {
      const items = logItems(log);
      expect(openQuestions(items).length + items.filter(({ type }) => type === 'secret').length).toBeGreaterThan(0);
    }
  }
});

test('a hub can be full of sessions', () => {
  const ids = createHub({ sessions: 500 }).companies[0]!.threads.map(({ id }) => id);
  // The set drops duplicates, so 500 left means that no id came twice.
  expect(new Set(ids).size).toBe(500);
});

test('a new session is told live, from its message to the end of its turn', async () => {
  const told: { type: string; data: { seq: number; kind: string; state: string } }[] = [];
  // The connection has to be open before the session is started, or its first events would be
  // missed.
  const leave = hub.connect({ send: (text) => told.push(JSON.parse(text)), close: () => {} }, session.token);
  const body = { machine_id: 'm-mara-laptop', project_id: 'gauge', scope: 'project' as const, worktree: true };
  const thread = await unwrap(
    api.POST('/threads', { body: { ...body, provider: 'claude', mode: 'auto', text: 'Check the pump\nplease' } }),
  );
  // The turn has to be over by now, since nothing more is told after this and 'idle' is expected
  // among the states.
  leave?.();
  // The answer is a copy from before the agent began, hence one event and no end of the turn yet.
  expect(thread).toMatchObject({ state: 'starting', last_seq: 1, branch: 'orvane/check-the-pump' });
  const after = await unwrap(api.GET('/threads/{id}', { params: { path: { id: thread.id } } }));
  expect(after).toMatchObject({ state: 'idle', title: 'Check the pump', unread: true, todos: { done: 3, total: 3 } });

  const events = told.filter(({ type }) => type === 'thread.event').map(({ data }) => data);
  // Events without a number are passed on live but are not in the log; the empty array makes
  // flatMap drop them.
  expect(events.flatMap(({ seq }) => seq || [])).toEqual(company.logs.get(thread.id).map(({ seq }) => seq));
  expect(events.map(({ kind }) => kind)).toEqual(expect.arrayContaining(['thinking', 'text_delta', 'next_prompts']));
  const states = told.flatMap(({ type, data }) => (type === 'thread.updated' ? data.state : []));
  // A set keeps the order of first appearance, so repeated updates in one state do not matter
  // here.
  expect([...new Set(states)]).toEqual(['starting', 'working', 'idle']);
});

test('a search finds sessions by their names and by what was said in them', async () => {
  const search = async (q: string) => (await unwrap(api.GET('/threads/search', { params: { query: { q } } }))).hits;
  // The search ignores case and marks the hit inside the snippet.
  expect(await search('WATCHDOG')).toContainEqual(
    expect.objectContaining({ field: 'message', from: 'you', snippet: expect.stringContaining('⟦watchdog⟧') }),
  );
  expect((await search('harbour-api')).map(({ field }) => field)).toContain('repository');
  expect(await search('  ')).toEqual([]);
});
