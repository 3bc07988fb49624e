/*
 * Checks how a session's log and its related sessions become one set of agent entries, with their
 * order, state, activity and run time. It also covers the helpers for a text's first line and for
 * the agent named in an address. The log built below serves both the test of the helpers and that
 * of the main agent.
 */
import { plainThread } from 'local-hub/sample/sessions';

import { logItems } from '@/core/session/log/log-item-builder';
import { event } from '@/core/session/log/test-event';

import { anyLive, firstLine, helperAgents, lineageOf, mainAgent, parseAgent, ranSeconds } from './entries';
import type { RelatedSession } from './records';

// 160 characters stay whole; 161 are cut to 159 and an ellipsis, which makes 160 again. A line
// that is only a rule is passed over, and a list dash goes while its checkbox stays.
test.each([
  ['\n## Plan \nmore', 'Plan'],
  ['---\n- [ ] Test it', '[ ] Test it'],
  [' \n\n', ''],
  ['x'.repeat(160), 'x'.repeat(160)],
  ['x'.repeat(161), `${'x'.repeat(159)}…`],
])('the first line of a text (%#)', (text, line) => {
  expect(firstLine(text)).toBe(line);
});

// Only the first colon divides kind from id, so an id may hold colons itself. A helper without a
// key names nothing, and of several parameters the first counts.
test.each([
  ['helper:', undefined],
  ['main:t', undefined],
  ['session:a:b', { kind: 'session', id: 'a:b' }],
  [['helper:7', 'session:t'], { kind: 'helper', key: '7' }],
])('the parameter %j names %j', (parameter, ref) => {
  expect(parseAgent(parameter)).toEqual(ref);
});

/**
 * Small numbers of seconds serve as times, so the orders and durations below can be worked out by
 * hand.
 */
const at = (second: number) => new Date(second * 1000).toISOString();
const session = (id: string, state: RelatedSession['state'], from: number, to: number): RelatedSession => ({
  ...{ id, state, title: id, relation: 'started', provider: '', model: '', tokens: 0 },
  created_at: at(from),
  updated_at: at(to),
});

const thread = plainThread('t', { state: 'idle', work_dir: '/work' });
/**
 * One helper inside another: "inner" has "outer" as its parent and is ended as failed by the task
 * event, while "outer" gets no end and stays at work. The keys expected below, helper:2 and
 * helper:4, carry the numbers of the calls that started them.
 */
const items = logItems([
  event(1, 'tool_call', { tool_id: 'read', tool: 'Read', input: { file_path: '/work/a.ts' } }),
  event(2, 'tool_call', { tool_id: 'outer', tool: 'Task', input: { description: 'Look' } }),
  event(3, 'text', { parent: 'outer', text: '> **I** ask another one.' }),
  event(4, 'tool_call', { parent: 'outer', tool_id: 'inner', tool: 'Task', input: {} }),
  event(5, 'task', { task: { tool_id: 'inner', status: 'failed', summary: 'Nothing there', tokens: 90 } }),
]);

test('helpers and sessions stand together: those at work by their start, the others by their end', () => {
  // The progress is keyed by tool id. It gives "outer" its 700 tokens, but its `doing` is empty,
  // so the activity comes from the helper's text, without the Markdown marks.
  const helpers = helperAgents(items, thread, { outer: { doing: '', lastTool: '', tokens: 700, tools: 1 } });
  // A waiting session counts as running, an idle one as done. "late" started at 3 and "early" at
  // 1, and the later start is expected first.
  const sessions = [session('early', 'waiting', 1, 9), session('late', 'working', 3, 3), session('done', 'idle', 0, 8)];
  const { parent, running, previous } = lineageOf({ sessions, started_by: session('up', 'working', 0, 0) }, helpers);
  expect(parent).toMatchObject({ key: 'session:up', relation: 'parent' });
  expect(running).toMatchObject([
    { key: 'session:late' },
    { key: 'helper:2', activity: 'I ask another one.', tokens: 700 },
    { key: 'session:early' },
  ]);
  expect(previous).toMatchObject([
    { key: 'session:done', state: 'done' },
    { key: 'helper:4', state: 'failed', activity: 'Nothing there', tokens: 90 },
  ]);
  // A running entry counts up to now, 60 − 1 = 59 seconds, whatever its last update; an ended one
  // counts from start to end, 8 − 0 = 8.
  expect([running[2]!, previous[0]!].map((entry) => ranSeconds(entry, 60_000))).toEqual([59, 8]);
});

test('the main agent’s activity passes over its helpers, and an unknown start is no time', () => {
  const main = mainAgent(thread, items);
  expect([main.activity, ranSeconds(main, 60_000)]).toEqual(['Read a.ts', 0]);
});

test('a parent at work is no reason to ask again', () => {
  // The same working session stands in both places, so the place alone decides the answer.
  const working = session('a', 'working', 0, 0);
  expect([anyLive({ sessions: [], started_by: working }), anyLive({ sessions: [working] })]).toEqual([false, true]);
});
