// Live events from the socket's text into the cache, beside a cache with its usual settings, which compares every new log
// with the old one piece by piece.
import { QueryClient } from '@tanstack/react-query';

import { applyThreadEvent, parseThreadEvent } from '@/core/hub/threads/live-events';
import { threadKeys } from '@/core/hub/threads/queries';
import { KIND } from '@/core/session/log-event';
import { EMPTY_LOG, mergeEvents } from '@/core/session/thread-log';

const HELD = 10_000;
const OTHER_ENTRIES = 300;
const ROUND_MS = 500;

const at = '2026-03-01T09:00:00.000Z';
const data = { text: 'The gauge waits until it knows its own temperature.' };
const held = mergeEvents(
  EMPTY_LOG,
  Array.from({ length: HELD }, (_, index) => ({ seq: index + 1, kind: KIND.text, at, data })),
);

const message = (seq: number, kind: string) =>
  JSON.stringify({ type: 'thread.event', data: { thread_id: 't', seq, kind, at, data } });

/** How many events a second the cache takes. `next` gives the message that follows on a log. */
function rate(client: QueryClient, next: (seq: number) => string): number {
  for (let entry = 0; entry < OTHER_ENTRIES; entry += 1) client.setQueryData(['other', entry], {});
  client.setQueryData(threadKeys.log('t'), held);
  let count = 0;
  const start = performance.now();
  let took = 0;
  while (took < ROUND_MS) {
    count += 1;
    const event = parseThreadEvent(next(HELD + count));
    if (event) applyThreadEvent(client, event);
    took = performance.now() - start;
  }
  client.clear();
  return Math.round((count / took) * 1000);
}

export default {
  name: `Live events a second, with a log of ${HELD.toLocaleString('en')} events held`,
  run() {
    const kinds = {
      'a streamed word': () => message(0, KIND.textDelta),
      'a numbered event': (seq: number) => message(seq, KIND.text),
    };
    const rows = Object.entries(kinds).map(([name, next]) => {
      const client = new QueryClient();
      // As the app's cache is set up.
      client.setQueryDefaults(['thread-log'], { structuralSharing: false });
      const own = rate(client, next);
      return [name, { Orvane: own, 'usual settings': rate(new QueryClient(), next) }];
    });
    console.table(Object.fromEntries(rows));
  },
};
