// Live events from the socket's text into a log that a screen is watching. Beside it the same log with the cache's usual
// setting, which compares every new log with the old one piece by piece.
import assert from 'node:assert';

import { QueryClient, QueryObserver } from '@tanstack/react-query';

import { parseThreadEvent } from '@/core/hub/threads/live-events';
import { applyThreadEvent } from '@/core/hub/threads/web-page/live-events';
import { threadLogQuery } from '@/core/hub/threads/log';
import type { ThreadLog } from '@/core/session/log/log-event';
import { KIND } from '@/core/session/log/log-event';
import { EMPTY_LOG, mergeEvents } from '@/core/session/log/thread-log';

import { measure } from './measure';

const HELD = 10_000;
const OTHER_ENTRIES = 300;
/** After this many events the log is put back, so that it stays as long as the title says. */
const BURST = 100;

const at = '2026-03-01T09:00:00.000Z';
const data = { text: 'The gauge waits until it knows its own temperature.' };
const held = mergeEvents(
  EMPTY_LOG,
  Array.from({ length: HELD }, (_, index) => ({ seq: index + 1, kind: KIND.text, at, data })),
);

const message = (seq: number, kind: string, index: number) =>
  JSON.stringify({
    type: 'thread.event',
    data: { thread_id: 't', seq, kind, at, data: { text: ` word${index}` } },
  });

interface Burst {
  messages: string[];
  /** How many of the events a log has taken. */
  taken(log: ThreadLog): number;
}

const bursts: Record<string, Burst> = {
  'a streamed word': {
    messages: Array.from({ length: BURST }, (_, index) => message(0, KIND.textDelta, index)),
    taken: ({ streaming }) => streaming.split(' ').length - 1,
  },
  'a numbered event': {
    messages: Array.from({ length: BURST }, (_, index) => message(HELD + 1 + index, KIND.text, index)),
    taken: ({ lastSeq }) => lastSeq - HELD,
  },
};

/** Gives the function that plays the burst once. */
function player({ messages, taken }: Burst, settings: { structuralSharing?: true } = {}) {
  const client = new QueryClient();
  for (let entry = 0; entry < OTHER_ENTRIES; entry += 1) client.setQueryData(['other', entry], {});
  const query = { ...threadLogQuery(client, 't'), ...settings };
  client.setQueryData(query.queryKey, held);
  let shown = held;
  new QueryObserver(client, query).subscribe((result) => void (shown = result.data ?? held));
  return () => {
    client.setQueryData(query.queryKey, held);
    for (const text of messages) applyThreadEvent(client, parseThreadEvent(text)!);
    assert.equal(taken(shown), BURST);
  };
}

export default {
  name: `Live events a second, with a log of ${HELD.toLocaleString('en')} events held`,
  run() {
    const rows = Object.entries(bursts).map(([name, burst]) => {
      const times = measure({ Orvane: player(burst), 'usual setting': player(burst, { structuralSharing: true }) });
      const rates = Object.entries(times).map(([who, ms]) => [who, Math.round((BURST / ms) * 1000)]);
      return [name, Object.fromEntries(rates)];
    });
    console.table(Object.fromEntries(rows));
  },
};
