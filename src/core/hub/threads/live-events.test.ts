/*
 * Reads wire messages with `parseThreadEvent`, sends single events through `applyThreadEvent` into
 * a query cache, and looks at the cache by key afterwards. All tests share one client, which is
 * emptied after each of them. A test therefore first seeds the entry that its event has to find,
 * because events for a log or for the capabilities write no data where none is held.
 */
import { createQueryClient } from '@/core/hub/query-client';
import { usageKeys } from '@/core/hub/usage/queries';
import type { ThreadLog } from '@/core/session/log/log-event';
import { event } from '@/core/session/log/test-event';
import { EMPTY_LOG, mergeEvents } from '@/core/session/log/thread-log';

import { markMissedWords, parseThreadEvent } from './live-events';
import { applyThreadEvent } from './web-page/live-events';
import { threadKeys } from './queries';

const client = createQueryClient();
afterEach(() => client.clear());

const ID = 't-1';
const wire = (data: object) => JSON.stringify({ type: 'thread.event', data });
const apply = (...event_: Parameters<typeof event>) => applyThreadEvent(client, { thread_id: ID, ...event(...event_) });
const isStale = (key: readonly unknown[]) => client.getQueryState(key)?.isInvalidated;

test('a session event is read from its message', () => {
  const full = { thread_id: ID, seq: 4, kind: 'text', at: '2026-01-01T00:00:00Z', data: { text: 'hi' } };
  expect(parseThreadEvent(wire(full))).toEqual(full);
  // Only `thread_id`, `seq` and `kind` are required. A missing `at` becomes an empty text, and a
  // list in place of the data becomes an empty record.
  expect(parseThreadEvent(wire({ thread_id: ID, seq: 0, kind: 'context', data: [] }))).toEqual({
    thread_id: ID,
    seq: 0,
    kind: 'context',
    at: '',
    data: {},
  });
});

test.each([
  ['bytes', new Uint8Array()],
  ['no JSON', '{'],
  ['a list', '[]'],
  ['another type', '{"type":"thread.updated","data":{"thread_id":"t","seq":1,"kind":"text"}}'],
  ['a number as text', wire({ thread_id: ID, seq: '4', kind: 'text' })],
  ['no session', wire({ seq: 4, kind: 'text' })],
])('%s is no session event', (_name, message) => {
  expect(parseThreadEvent(message)).toBeNull();
});

test('what the agent offers and uses is patched in place', () => {
  const key = threadKeys.capabilities(ID);
  // Without a held entry there would be nothing to patch: `applySessionEvent` would only
  // invalidate the key.
  client.setQueryData(key, { capabilities: null, context: null, limits: null });
  apply(0, 'context', { context: { total_tokens: 5 } });
  apply(0, 'limits', { plan_limits: [{ kind: 'session', percent: 3 }] });
  // Null capabilities give no patch, so the context and limits that were written before must
  // survive this event.
  apply(0, 'capabilities', { capabilities: null });
  const limits = [{ kind: 'session', percent: 3 }];
  expect(client.getQueryData(key)).toEqual({ capabilities: null, context: { total_tokens: 5 }, limits });
});

test('a reply shows where words are missing, once', () => {
  client.setQueryData(threadKeys.log(ID), EMPTY_LOG);
  apply(0, 'text_delta', { text: 'The tide' });
  markMissedWords(client);
  // The text already ends with the mark, so the second call leaves it as it is.
  markMissedWords(client);
  apply(0, 'text_delta', { text: ' and the wall.' });
  expect(client.getQueryData<ThreadLog>(threadKeys.log(ID))?.streaming).toBe('The tide … and the wall.');
});

test('a wait for a limit makes the usage stale', () => {
  // Invalidation shows only on an entry that exists, so one is put there first.
  client.setQueryData(usageKeys.limitWait(ID), {});
  apply(0, 'limit_wait');
  expect(isStale(usageKeys.limitWait(ID))).toBe(true);
});

test('the newest next prompts stay', () => {
  const prompt = { kind: 'next', text: 'Go on' };
  const held = () => client.getQueryData(threadKeys.nextPrompts(ID));
  // Only a literal `true` counts as pending, and prompts without a text or a kind are filtered
  // out.
  apply(0, 'next_prompts', { after_seq: 42, pending: 'yes', prompts: [prompt, { kind: 'next' }, null] });
  expect(held()).toEqual({ after_seq: 42, pending: false, prompts: [prompt] });
  // None of these three replaces the held prompts: 40 is older than 42, the next has a `seq` other
  // than 0, and the last lacks `after_seq`.
  apply(0, 'next_prompts', { after_seq: 40, prompts: [] });
  apply(50, 'next_prompts', { after_seq: 50, prompts: [] });
  apply(0, 'next_prompts', { prompts: [] });
  expect(held()).toMatchObject({ after_seq: 42 });
  // An equal `after_seq` does replace them, since only a greater held one wins.
  apply(0, 'next_prompts', { after_seq: 42, pending: true, prompts: [] });
  expect(held()).toEqual({ after_seq: 42, pending: true, prompts: [] });
});

test('a log that nobody loaded is left alone', () => {
  apply(1);
  apply(0, 'text_delta', { text: 'hi' });
  expect(client.getQueryCache().getAll()).toEqual([]);
});

test('events that wait for a fetch are forgotten when their log is removed', async () => {
  const key = threadKeys.log(ID);
  const load = (log: ThreadLog) => client.fetchQuery({ queryKey: key, queryFn: async () => log });
  const removed = load(EMPTY_LOG).catch(() => {});
  // No log is held yet and the fetch is running, so event 7 is held back.
  apply(7);
  client.removeQueries({ queryKey: key });
  await removed;

  const log = mergeEvents(EMPTY_LOG, [event(1)]);
  const loading = load(log);
  // If the list with event 7 had outlived the removal, these events would join it and nobody would
  // apply them. `lastSeq` would stay at 1.
  [2, 3, 4].forEach((seq) => apply(seq));
  await loading;
  expect(client.getQueryData<ThreadLog>(key)?.lastSeq).toBe(4);
});
