/*
 * Checks how the events of a log become rows: which calls share one, how the rows read, which
 * messages can be rewound to, and that rows built event by event equal those built at once. The
 * helpers describe events as short steps, and their place in the list becomes their number. The
 * tables turn such steps into rows in one go, while the tests of the cache feed a LogItemBuilder
 * and a RowCache with ever longer slices of the same log.
 */
import { LogItemBuilder, logItems } from '@/core/session/log/log-item-builder';
import { event } from '@/core/session/log/test-event';
import type { WireRecord } from '@/lib/wire-data';

import type { ConversationRow } from './conversation-row';
import { newestOwnSeq, rewindTarget, runWith } from './conversation-row';
import { visibleItems } from './fold-tools';
import { RowCache } from './row-cache';
import { conversationRows } from './web-page/row-cache';

type Step = [kind: string, data?: WireRecord];

/**
 * Numbers start at 1, and a row has the number of its first event as its key. So "tools 2+4" means
 * the calls that are the second and the fourth step.
 */
const numbered = (steps: Step[]) => steps.map(([kind, data], at) => event(at + 1, kind, data));
/**
 * This conversationRows comes from web-page/row-cache. The function of the same name in fold-tools
 * takes a mode as well and returns items, not rows.
 */
const rowsOf = (...steps: Step[]) => conversationRows(logItems(numbered(steps)));

/**
 * The command is the id unless an input is given. That is how asks('q', { command: 'a' }) finds
 * call('a'): the two are matched by tool and input, as a permission does not carry the id of the
 * call.
 */
const call = (id: string, tool = 'Bash', input: WireRecord = { command: id }): Step => [
  'tool_call',
  { tool_id: id, tool, input },
];
const result = (id: string, ok = true): Step => ['tool_result', { tool_id: id, ok, output: '' }];
const asks = (id: string, input: WireRecord, tool = 'Bash'): Step => ['permission', { request_id: id, tool, input }];
/**
 * "more" is spread last, so { allow: false } turns the answer into a refusal.
 */
const answer = (id: string, more?: WireRecord): Step => ['answer', { request_id: id, allow: true, ...more }];
/**
 * Has a turn, as only a message that began one can be rewound to.
 */
const says = (sender_id: string): Step => ['message', { text: 'Hello', turn: 'one', sender_id }];
const thought: Step = ['reasoning', { text: 'Hm' }];

/** "tools 1+2", "notice 3" */
const outline = (row: ConversationRow) =>
  `${row.kind} ${row.kind === 'tools' ? row.tools.map(({ key }) => key).join('+') : row.key}`;

// In the case of two equal calls, the permission at 3 takes the nearest call before it, which is
// 2. That one is then no longer free, so the permission at 4 gets call 1. Each call moves to just
// before its permission, which gives 2, 3, 1, 4.
test.each<[string, Step[], string[]]>([
  [
    'thoughts inside a run follow it',
    [thought, call('a'), thought, call('b')],
    ['reasoning 1', 'tools 2+4', 'reasoning 3'],
  ],
  [
    'a blank plan has no row, and still ends a run',
    [call('a'), call('p', 'ExitPlanMode', {}), call('b')],
    ['tools 1', 'tools 3'],
  ],
  ['a helper stands alone', [call('a'), call('h', 'Task'), call('b')], ['tools 1', 'helper 2', 'tools 3']],
  ['an open question shows only its call', [call('a'), asks('q', { command: 'a' })], ['tools 1']],
  [
    'a call leaves its run for its permission',
    [call('a'), call('b'), call('c'), asks('q', { command: 'a' }), answer('q')],
    ['tools 2+3', 'tools 1', 'notice 4'],
  ],
  [
    'of two equal calls the first permission takes the later',
    [call('a', 'Bash', {}), call('b', 'Bash', {}), asks('q', {}), asks('r', {}), answer('q'), answer('r')],
    ['tools 2', 'notice 3', 'tools 1', 'notice 4'],
  ],
  [
    'a permission finds no call behind a reply',
    [call('a'), call('b'), ['text', { text: 'May I?' }], asks('q', { command: 'a' }), answer('q')],
    ['tools 1+2', 'agent 3', 'notice 4'],
  ],
  [
    'blank replies, errors without words and unknown events have no row',
    [
      ['text', { text: ' \n' }],
      ['error', {}],
      ['weather', { text: 'Rain' }],
    ],
    [],
  ],
])('%s', (_what, steps, expected) => {
  // The whole list is compared, so a row too many fails as well as a missing one.
  expect(rowsOf(...steps).map(outline)).toEqual(expected);
});

const read = (id: string, file_path: string) => call(id, 'Read', { file_path });
/**
 * Asks "Where?" before "When?". The answers in the table come in another order and with a "Why"
 * that was not asked: the words must follow the questions and put the rest last.
 */
const question = asks('q', { questions: [{ question: 'Where?' }, { question: 'When?' }] }, 'AskUserQuestion');

// Files are counted once, however many calls touch them: x and y in one change and y again in an
// edit make 2. Three kinds of work are named and the rest is only counted, so the web page is
// followed by "3 more" for one unknown tool and two searches. The tool "constructor" is there
// because every plain object inherits something under that name, which a lookup must not take for
// a known tool.
test.each<[Step[], string]>([
  [[call('make')], 'Run make…'],
  [[call('make'), result('make')], 'Ran make'],
  [[read('a', 'x'), read('b', 'x')], 'Read 1 file'],
  [[call('a', 'ToolSearch'), call('b', 'Grep'), call('c', 'Glob')], 'Searched 2 times, loaded tools'],
  [
    [call('a', 'file_change', { changes: [{ path: 'x' }, { path: 'y' }] }), call('b', 'Edit', { file_path: 'y' })],
    'Edited 2 files',
  ],
  [
    [call('a'), read('b', 'x'), call('c', 'WebFetch'), call('d', 'constructor'), call('e', 'Grep'), call('f', 'Grep')],
    'Ran 1 command, read 1 file, read 1 web page, and 3 more',
  ],
  [
    [question, answer('q', { answers: { Why: 'So', 'When?': 'Now', 'Where?': 'Here' } })],
    'You answered: Here; Now; So',
  ],
  [[question, answer('q', { answers: { 'Where?': '' } })], 'You skipped the question'],
  [[question, ['exited']], 'Question closed without an answer'],
  [[asks('q', {}), answer('q', { always: true })], 'You allowed Bash for this session'],
  [[asks('q', {}), answer('q', { allow: false })], 'You declined: Bash'],
  [[['message', { by: 'orvane', reason: 'restart' }]], 'Continued after Orvane restarted on its device'],
  [[['session_sent', { kind: 'notify', to: { thread_id: 't' } }]], 'Told another session'],
  [
    [call('a', 'Edit', { file_path: 'x' }), ['turn_done', { ok: true, cost_usd: 0.004 }]],
    'Done · <$0.01 · 1 file changed',
  ],
])('the last row of %j reads “%s”', (steps, text) => {
  expect(rowsOf(...steps).at(-1)).toMatchObject({ text });
});

// Rows must stay the same objects when nothing about them changes, since that is what lets a list
// skip them.
test('an event makes anew only the row that it touches', () => {
  const steps = [
    says('ada'),
    says('ada'),
    call('a'),
    call('b'),
    result('a', false),
    ['text', { text: 'So.' }],
    says('bo'),
  ];
  const events = numbered(steps as Step[]);
  const builder = new LogItemBuilder();
  const cache = new RowCache();
  let rows: ConversationRow[] = [];
  const made = events.map((_, at) => {
    const before = rows;
    // The builder gets the whole log so far each time, not just the new event.
    rows = cache.rows(builder.update(events.slice(0, at + 1)));
    // Here includes compares by identity: a row that was rebuilt with equal content still counts
    // as made anew.
    return rows.filter((row) => !before.includes(row)).map(({ key }) => key);
  });
  // Events 3, 4 and 5 all give row 3: the first call starts the run, the second joins it and the
  // failed result changes its counts. The second message by the same sender leaves row 1
  // untouched.
  expect(made).toEqual([['1'], ['2'], ['3'], ['3'], ['3'], ['6'], ['7']]);
  // Call b never gets a result, so it still counts as running after the reply.
  expect(rows).toMatchObject([
    { senderHead: true },
    { senderHead: false },
    { failed: 1, running: 1 },
    {},
    { senderHead: true },
  ]);
});

test('a log that is read as it grows has the rows of one that is read at once', () => {
  const reply: Step = ['text', { text: 'So.' }];
  // The order makes late events reach back: the permission at 5 takes call 2 out of its run, its
  // answer comes only at 12, and the failed result of that call at 13, behind other rows.
  const events = numbered([
    ...[reply, call('a'), thought, call('b'), asks('q', { command: 'a' }), reply, says('ada'), says('ada')],
    ...[call('c'), call('d'), reply, answer('q'), result('a', false), result('c'), thought, call('e')],
  ]);
  const builder = new LogItemBuilder();
  const cache = new RowCache();
  // Compared after every event, as a wrong row in between could be put right by a later event and
  // go unnoticed at the end.
  for (let count = 1; count <= events.length; count++) {
    const held = events.slice(0, count);
    expect(cache.rows(builder.update(held))).toEqual(conversationRows(logItems(held)));
  }
});

test('only the person’s own messages are places to fork from, and only those that began a turn to rewind to', () => {
  const rows = rowsOf(
    says('ada'),
    ['message', { text: 'Meanwhile', steer: 's' }],
    ['message', { text: 'Passed on', turn: 'two', from: { thread_id: 't' } }],
    ['message', { text: 'A review', turn: 'three', github: 'web#1' }],
  );
  expect(rows.map(rewindTarget)).toEqual([1, undefined, undefined, undefined]);
  // Message 2 was sent into a turn that was already under way. It cannot be rewound to, yet it
  // counts as the person's own; the two after it, passed on from elsewhere, do not.
  expect(newestOwnSeq(rows)).toBe(2);
  expect(newestOwnSeq(rows.slice(2))).toBeUndefined();
});

// Call 1 went well and is dropped by both modes. "trouble" stands for any word but "show" and
// "answers": it keeps call 3, which failed, and call 5, which has no result yet. The helper at 6
// is no plain call, so it stays in both.
test.each([
  ['answers', ['6']],
  ['trouble', ['3', '5', '6']],
])('the mode “%s” keeps the calls %j', (mode, keys) => {
  const steps = [call('a'), result('a'), call('b'), result('b', false), call('c'), call('h', 'Task')];
  expect(visibleItems(logItems(numbered(steps)), mode).map(({ key }) => key)).toEqual(keys);
});

test('a run of calls is still found when older ones have come to stand before it', () => {
  // The run of the newest two has the key 2. With the older call in front the same run begins at
  // 1, so runWith has to look for the key among the calls of a run and not only at its first.
  const [older, ...newest] = numbered([call('a'), call('b'), call('c')]);
  const [shown] = conversationRows(logItems(newest));
  expect(runWith(conversationRows(logItems([older!, ...newest])), shown?.key)).toHaveLength(3);
});
