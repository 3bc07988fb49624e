// A session's log while its agent works: what each new event costs, beside building the whole list again.
import { KIND } from '@/core/session/log/log-event';
import type { LiveEvent, LogEvent } from '@/core/session/log/log-event';
import { logItems, LogItemBuilder } from '@/core/session/log/log-item-builder';
import { applyLiveEvent, EMPTY_LOG, mergeEvents } from '@/core/session/log/thread-log';
import { RowCache } from '@/sessions/rows/row-cache';

import { measure } from './measure';

const ROUNDS = 30;
const LIVE_EVENTS = 200;

const input = { file_path: '/home/ada/web/src/login.tsx', old_string: 'let', new_string: 'const' };

/** One turn: a message, some thinking and editing, a helper that reads files, an answer. */
const TURN: [kind: string, data: (turn: number) => LogEvent['data']][] = [
  [KIND.message, (turn) => ({ text: 'Please tidy up the login page.', turn: `${turn}` })],
  [KIND.reasoning, () => ({ text: 'The form keeps its text in three places.' })],
  ...[1, 2, 3, 4].flatMap((call): typeof TURN => [
    [KIND.toolCall, (turn) => ({ tool_id: `${turn}.${call}`, tool: 'Edit', input })],
    [KIND.toolResult, (turn) => ({ tool_id: `${turn}.${call}`, ok: true, output: 'Done' })],
  ]),
  [KIND.toolCall, (turn) => ({ tool_id: `${turn}.h`, tool: 'Task', input: { description: 'Read the tests' } })],
  ...[5, 6, 7].flatMap((call): typeof TURN => [
    [KIND.toolCall, (turn) => ({ tool_id: `${turn}.${call}`, tool: 'Read', input, parent: `${turn}.h` })],
    [KIND.toolResult, (turn) => ({ tool_id: `${turn}.${call}`, ok: true, output: 'Text', parent: `${turn}.h` })],
  ]),
  [KIND.toolResult, (turn) => ({ tool_id: `${turn}.h`, ok: true, output: 'All of them pass.' })],
  [KIND.text, () => ({ text: 'The login page now keeps its text in one place.' })],
  [KIND.turnDone, () => ({ ok: true, cost_usd: 0.12 })],
];

/**
 * A turn has 20 events, and seq picks both the turn and the place in it. Event 45 is place 5 of
 * turn 2, the result of the tool call "2.2". The fallback is there for the type checker, as the
 * remainder is always a place in TURN.
 */
function eventAt(seq: number): LogEvent {
  const [kind, data] = TURN[seq % TURN.length] ?? [KIND.mode, () => ({})];
  return { seq, kind, at: new Date(seq * 1000).toISOString(), data: data(Math.floor(seq / TURN.length)) };
}

/**
 * Numbers run from 1 without a gap, so the live events made below can go on at length + 1. As
 * place 0 is skipped, the first turn starts with its reasoning, not its message.
 */
const logOf = (length: number) =>
  mergeEvents(
    EMPTY_LOG,
    Array.from({ length }, (_, at) => eventAt(at + 1)),
  );
const live = (event: LogEvent): LiveEvent => ({ ...event, thread_id: 't' });

/**
 * Milliseconds from a live event to the new list of items, or on to its rows. Each event is another one, so that the log
 * grows as it would.
 */
function liveEventMs(length: number, toRows = false): number {
  const held = logOf(length);
  // With 1,000 events held, these are numbers 1,001 to 1,200. That is ten whole turns, so every
  // length is measured with the same mix of events.
  const events = Array.from({ length: LIVE_EVENTS }, (_, at) => live(eventAt(length + at + 1)));
  const rounds = Array.from({ length: toRows ? 3 : ROUNDS }, () => {
    // Each round needs a new builder, since the last one has already seen all the live events. It
    // takes in the held log, and the cache the first rows, before the clock starts, so only the
    // additions are timed.
    const builder = new LogItemBuilder();
    const cache = toRows ? new RowCache() : undefined;
    const first = builder.update(held.events);
    cache?.rows(first);
    let log = held;
    const start = performance.now();
    for (const event of events) {
      // Each event goes onto the log that the one before it left. Starting from held every time
      // would measure the same length again and again.
      log = applyLiveEvent(log, event).log;
      const items = builder.update(log.events);
      cache?.rows(items);
    }
    return (performance.now() - start) / LIVE_EVENTS;
  });
  // A round gives the mean of its 200 events, and the quickest round counts, because other work on
  // the machine can only add time.
  return Math.min(...rounds);
}

function timesOf(length: number) {
  const log = logOf(length);
  const builder = new LogItemBuilder();
  builder.update(log.events);
  const word = live({ seq: 0, kind: KIND.textDelta, at: '', data: { text: 'word ' } });
  // The candidates are called as often as fits into a round. That suits them because the log they
  // start from is never replaced, so it does not grow between calls. Numbered events do make it
  // grow, which is why liveEventMs keeps its own clock.
  const { streamed = 0, built = 0 } = measure({
    streamed: () => builder.update(applyLiveEvent(log, word).log.events),
    built: () => logItems(log.events),
  });
  const event = liveEventMs(length);
  // For example, 0.0042 ms is shown as 4.20 µs.
  const micros = (ms: number) => `${(ms * 1000).toFixed(2)} µs`;
  return {
    'a streamed word': micros(streamed),
    'a live event': micros(event),
    'with its rows': micros(liveEventMs(length, true)),
    'the whole list anew': micros(built),
    'an event is ahead by': `${Math.round(built / event)} x`,
  };
}

export default {
  name: 'The log of a session',
  run() {
    // First of all and once: nothing is warmed up when a person opens a session.
    const { events } = logOf(10_000);
    // The log is made before the clock starts, so only the building of the items counts.
    const start = performance.now();
    logItems(events);
    console.log(`The first build of 10,000 events: ${(performance.now() - start).toFixed(1)} ms`);

    // Each length is ten times the one before, so a cost that grows with the log rises about
    // tenfold from row to row, while one that does not stays level.
    const lengths = [1_000, 10_000, 100_000];
    console.table(Object.fromEntries(lengths.map((length) => [`${length} events`, timesOf(length)])));
  },
};
