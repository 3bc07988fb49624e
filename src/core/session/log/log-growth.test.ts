// Random logs, grown in every way a log can grow: one builder that follows must show what a fresh one shows, and keep
// the object of every item that did not change.
import { isDeepStrictEqual } from 'node:util';

import type { WireRecord } from '@/lib/wire-data';

import type { LogEvent, ThreadLog } from './log-event';
import { KIND } from './log-event';
import type { LogItem } from './log-item';
import { logItems, LogItemBuilder } from './log-item-builder';
import { event } from './test-event';
import { applyLiveEvent, EMPTY_LOG, mergeEvents, prependEvents } from './thread-log';
import { currentTodos } from './todo-tracker';

const ROUNDS = 25;
const LENGTH = 120;

/** Random whole numbers, the same ones for the same seed. */
function randomFrom(seed: number) {
  let state = seed;
  return (below: number) => {
    state = (state * 48271) % 2147483647;
    return state % below;
  };
}

type Random = ReturnType<typeof randomFrom>;

/** Events name others by the numbers of those: also ones that come later, or never. */
function randomLog(random: Random): LogEvent[] {
  const open: Record<string, number[]> = {};
  /** Gives the name by which later events know it. */
  const start = (what: string, seq: number) => {
    (open[what] ??= []).push(seq);
    return `${seq}`;
  };
  /** Ends something that was started. */
  const end = (what: string) => open[what]?.splice(random(open[what].length), 1)[0] ?? 0;
  const some = (what: string) => open[what]?.[random(open[what].length)] ?? 0;

  const makers: [weight: number, make: (seq: number) => [kind: string, data: WireRecord]][] = [
    [6, (seq) => [KIND.message, { text: `${seq}`, hidden: random(8) === 0 }]],
    [3, (seq) => [KIND.message, { text: `${seq}`, steer: start('steer', seq) }]],
    [2, () => [KIND.steered, { request_id: `${end('steer')}`, ok: random(2) === 0, text: 'Busy' }]],
    [10, (seq) => [KIND.text, { text: `${seq}` }]],
    [4, (seq) => [KIND.reasoning, { text: `${seq}` }]],
    [12, (seq) => [KIND.toolCall, { tool_id: start('call', seq), tool: 'Edit', input: { file_path: `${seq}` } }]],
    [6, (seq) => [KIND.toolCall, { tool_id: start('helper', seq), tool: 'Task', input: { description: `${seq}` } }]],
    [12, () => [KIND.toolResult, { tool_id: `${end('call')}`, ok: true, output: 'Done' }]],
    [
      3,
      (seq) => [
        KIND.task,
        { task: { tool_id: `${some('helper')}`, id: `${seq}`, status: ['running', 'done'][random(2)] } },
      ],
    ],
    [4, (seq) => [KIND.toolCall, { tool_id: `${seq}`, tool: 'TaskCreate', input: { subject: `${seq}` } }]],
    [4, (seq) => [KIND.permission, { request_id: start('question', seq), tool_id: `${some('call')}` }]],
    [3, () => [KIND.answer, { request_id: `${end('question')}`, allow: true }]],
    [4, () => [KIND.turnDone, { ok: random(4) > 0, more: random(4) === 0, text: 'Failed.' }]],
    [2, () => [[KIND.exited, KIND.error, KIND.interrupted][random(3)] ?? '', { text: 'Stopped' }]],
    [6, (seq) => [KIND.progress, { text: `${seq}` }]],
    [2, (seq) => [KIND.secretRequest, { request_id: start('secret', seq) }]],
    [2, (seq) => [KIND.secretRequest, { request_id: `${end('secret') || seq}`, state: 'given' }]],
    [3, (seq) => [KIND.pullAction, { action_id: `${random(3)}`, title: `${seq}` }]],
    [3, (seq) => [KIND.sessionMove, { ask_id: `${random(3)}`, to: `${seq}` }]],
    [3, (seq) => [KIND.skillDraft, { draft_id: `${random(3)}`, name: `${seq}` }]],
    [2, (seq) => [KIND.secretsConsent, { consent_id: start('consent', seq) }]],
    [2, (seq) => [KIND.secretsConsent, { consent_id: `${end('consent') || seq}`, state: 'allowed' }]],
    [1, (seq) => [KIND.rewound, { seq: Number(start('rewind', seq)) - random(20) }]],
    [1, () => [KIND.rewindUndone, { rewind: end('rewind') }]],
    [2, () => [KIND.mode, {}]],
  ];
  const bag = makers.flatMap(([weight, make]) => Array.from({ length: weight }, () => make));

  return Array.from({ length: LENGTH }, (_, at) => {
    const seq = at + 1;
    const [kind, data] = bag[random(bag.length)]?.(seq) ?? [KIND.mode, {}];
    // A helper's events may come before its call.
    const parent = random(3) === 0 ? `${random(4) === 0 ? seq + random(9) : some('helper')}` : '';
    return event(seq, kind, { ...data, parent });
  });
}

/** The log one step later, in one of the ways in which logs grow. */
function grown(log: ThreadLog, events: LogEvent[], random: Random): ThreadLog {
  const { firstSeq, lastSeq } = log;
  const next = events[lastSeq];
  switch (random(20)) {
    case 0:
      return prependEvents(log, events.slice(Math.max(0, firstSeq - 10), firstSeq - 1), firstSeq > 10);
    case 1:
      return mergeEvents(log, events.slice(Math.max(0, lastSeq - 10), lastSeq + 5));
    case 2: // Leaves a hole, which a later page fills.
      return mergeEvents(log, events.slice(lastSeq + 2, lastSeq + 4));
    case 3:
      return applyLiveEvent(log, { ...event(0, KIND.textDelta, { text: 'word' }), thread_id: 't' }).log;
    default:
      return next ? applyLiveEvent(log, { ...next, thread_id: 't' }).log : log;
  }
}

/** Whether the log grew in a way that changes what earlier events mean. */
function rewrites(before: LogEvent[], shown: LogItem[], after: LogEvent[]): boolean {
  if (before.some((held, at) => after[at] !== held)) return true;
  const tail = after.slice(before.length);
  const added = new Set(tail.map(({ kind }) => kind));
  const steerWaits =
    shown.some((item) => item.type === 'message' && item.steer?.state === 'waiting') ||
    tail.some(({ data }) => data.steer);
  const stopped = added.has(KIND.exited) || added.has(KIND.error) || added.has(KIND.interrupted);
  return added.has(KIND.rewound) || added.has(KIND.rewindUndone) || added.has(KIND.steered) || (stopped && steerWaits);
}

function* withinHelpers(items: LogItem[]): Generator<LogItem> {
  for (const item of items) {
    yield item;
    if (item.type === 'tool' && item.helper) yield* withinHelpers(item.helper.items);
  }
}

/** Items that are the same in both lists, as pairs of their objects. */
function unchanged(before: LogItem[], after: LogItem[]) {
  const known = new Map([...withinHelpers(before)].map((item) => [item.key, item]));
  return [...withinHelpers(after)]
    .map((item) => ({ item, held: known.get(item.key) }))
    .filter(({ item, held }) => isDeepStrictEqual(item, held));
}

test('a list that follows a log shows what a fresh one shows, and keeps what did not change', () => {
  let kept = 0;
  for (let seed = 1; seed <= ROUNDS; seed++) {
    const random = randomFrom(seed);
    const events = randomLog(random);
    const builder = new LogItemBuilder();
    let items: LogItem[] = [];
    let fresh: LogItem[] = [];
    // `expect` is slow, and there are very many comparisons. So it is called only for one that fails.
    const same = (what: string, given: unknown, expected: unknown) => {
      if (!isDeepStrictEqual(given, expected)) expect({ seed, what, given }).toEqual({ seed, what, given: expected });
    };

    let log = mergeEvents(EMPTY_LOG, events.slice(random(LENGTH)).slice(0, 10));
    while (log.firstSeq > 1 || log.lastSeq < LENGTH) {
      const before = { events: log.events, items, fresh };
      log = grown(log, events, random);
      items = builder.update(log.events);
      fresh = logItems(log.events);
      same(`after event ${log.lastSeq}`, items, fresh);
      same('its to-dos', currentTodos(log.events), currentTodos(structuredClone(log.events)));
      same(`given out before event ${log.lastSeq}`, before.items, before.fresh);
      if (rewrites(before.events, before.items, log.events)) continue;
      for (const { item, held } of unchanged(before.items, items)) {
        if (item !== held) throw new Error(`Log ${seed}, event ${log.lastSeq}: item ${item.key} is another object.`);
        kept++;
      }
    }
  }
  expect(kept).toBeGreaterThan(10_000);
});
