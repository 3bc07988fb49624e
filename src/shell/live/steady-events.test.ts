import { createQueryClient } from '@/core/hub/query-client';
import { threadKeys } from '@/core/hub/threads/queries';
import type { ThreadLog } from '@/core/session/log-event';
import { KIND } from '@/core/session/log-event';
import { event } from '@/core/session/test-event';
import { EMPTY_LOG } from '@/core/session/thread-log';

import { steadyEvents } from './steady-events';

const client = createQueryClient();
const key = threadKeys.log('t');
const held = () => client.getQueryData<ThreadLog>(key);

test('words go in together, and anything else at once with the words before it', () => {
  jest.useFakeTimers();
  client.setQueryData(key, EMPTY_LOG);
  const writes = jest.fn();
  client.getQueryCache().subscribe(({ type }) => type === 'updated' && writes());
  const apply = steadyEvents(client);
  const say = (...[seq, kind, text]: [number, string, string]) =>
    apply({ ...event(seq, kind, { text }), thread_id: 't' });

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
  client.clear();
});
