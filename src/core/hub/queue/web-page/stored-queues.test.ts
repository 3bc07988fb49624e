import { QueryClient } from '@tanstack/react-query';

import { threadKeys } from '@/core/hub/threads/queries';

import { forgetQueues, holdUnfinished, mirrorQueues, storedQueue } from './stored-queues';

const items = new Map([
  ['orvane.queue.a', '[{"id":"1","text":"Go on","sending":true}]'],
  ['orvane.queue.broken', '{'],
  ['orvane.palette', 'paper'],
]);
Object.assign(globalThis, {
  localStorage: {
    get length() {
      return items.size;
    },
    key: (place: number) => [...items.keys()][place],
    getItem: (key: string) => items.get(key) ?? null,
    setItem: (key: string, value: string) => items.set(key, value),
    removeItem: (key: string) => items.delete(key),
  },
});

test("a page's queues come back from its storage, are written to it, and are forgotten alone", () => {
  const client = new QueryClient();
  mirrorQueues(client);
  expect(client.getQueryData(threadKeys.queue('a'))).toHaveLength(1);
  expect(items.has('orvane.queue.broken')).toBe(false);

  holdUnfinished(client);
  expect(storedQueue('a')).toEqual([{ id: '1', text: 'Go on', held: true }]);

  forgetQueues();
  expect([...items.keys()]).toEqual(['orvane.palette']);
});
