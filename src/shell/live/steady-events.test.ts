import { createQueryClient } from '@/core/hub/query-client';
import { threadKeys } from '@/core/hub/threads/queries';
import type { ThreadLog } from '@/core/session/log/log-event';
import { KIND } from '@/core/session/log/log-event';
import { event } from '@/core/session/log/test-event';
import { EMPTY_LOG, mergeEvents } from '@/core/session/log/thread-log';

import { steadyEvents } from './steady-events';

const client = createQueryClient();
const key = threadKeys.log('t');
const held = () => client.getQueryData<ThreadLog>(key);

function listen() {
  jest.useFakeTimers();
  client.setQueryData(key, EMPTY_LOG);
  const apply = steadyEvents(client);
  return (...[seq, kind, text]: [number, string, string]) => apply({ ...event(seq, kind, { text }), thread_id: 't' });
}

afterEach(() => client.clear());

test('words go in together, and anything else at once with the words before it', () => {
  const say = listen();
  const writes = jest.fn();
  const stop = client.getQueryCache().subscribe(({ type }) => type === 'updated' && writes());

  for (const word of ['The', ' tide', ' turns']) say(0, KIND.textDelta, word);
  expect(held()?.streaming).toBe('');
  jest.advanceTimersByTime(100);
  expect(held()?.streaming).toBe('The tide turns');
  expect(writes).toHaveBeenCalledTimes(1);

  say(0, KIND.textDelta, '.');
  say(1, KIND.text, 'The tide turns.');
  expect(held()).toMatchObject({ streaming: '', lastSeq: 1 });
  jest.advanceTimersByTime(100);
  expect(held()?.streaming).toBe('');
  expect(writes).toHaveBeenCalledTimes(2);
  stop();
});

test('a flood of work goes in twice a second, but never keeps a question waiting', () => {
  const say = listen();
  const seen = new Set<number>();
  for (let seq = 1; seq <= 20; seq++) {
    say(seq, KIND.toolCall, 'Read');
    say(0, KIND.textDelta, ' word');
    seen.add(held()!.lastSeq);
    jest.advanceTimersByTime(100);
  }
  expect([...seen]).toEqual([1, 5, 10, 15]);

  say(21, KIND.text, 'May I?');
  expect(held()?.lastSeq).toBeLessThan(21);
  say(22, KIND.permission, 'Run');
  expect(held()?.lastSeq).toBe(22);
});

test('words do not come back under their reply when the log was read before it went in', () => {
  const say = listen();
  say(1, KIND.toolCall, 'Read');
  say(0, KIND.textDelta, 'The tide');
  say(2, KIND.text, 'The tide turns.');
  client.setQueryData<ThreadLog>(key, (log) => log && mergeEvents(log, [event(2, KIND.text)]));
  jest.advanceTimersByTime(1000);
  expect(held()).toMatchObject({ streaming: '', lastSeq: 2 });
});
