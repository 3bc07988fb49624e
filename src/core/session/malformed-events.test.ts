// Events whose fields are of the wrong type may show nonsense, but a log with them is read to its end.
import { backgroundTasks } from './background-jobs';
import { KIND } from './log-event';
import { lastMessage, latestCompact, latestLimits, runningModel } from './log-facts';
import { logItems, openQuestions } from './log-item-builder';
import { event } from './test-event';
import { currentTodos } from './todo-tracker';
import { turnStartedAt } from './turn-tally';

/**
 * Names of data fields that the readers may look at. A field that a reader newly depends on
 * belongs here too, or its wrong types go untested.
 */
const FIELDS = [
  ...['text', 'parent', 'hidden', 'rewound', 'model', 'steer', 'turn', 'attachments', 'quotes', 'elements', 'from'],
  ...['forked_from', 'github', 'request_id', 'answers', 'tool_id', 'tool', 'input', 'output', 'output_size', 'limits'],
  ...['cost_usd', 'usage', 'models', 'device_move', 'to', 'kind', 'compact', 'name', 'state', 'action_id', 'number'],
  ...['ask_id', 'draft_id', 'files', 'page_id', 'version', 'seq', 'rewind', 'task', 'tasks', 'fallback', 'provider'],
];

// The tool names get past the check of the `tool` field, so that the code behind it meets a text
// where it expects an input record. The last record does the same one level deeper, with lists
// that hold null.
test.each([
  ['null', null],
  ['true', true],
  ['a number', -1.5],
  ['a text', 'x'],
  ['the name of a helper tool', 'Task'],
  ['the name of a to-do tool', 'TodoWrite'],
  ['a list', [null, 7, 'x', [], {}]],
  ['a record', { tool_id: 7, todos: [null], changes: [null], models: [null], status: {}, thread_id: null }],
])('every field is %s', (_name, value) => {
  const data = Object.fromEntries(FIELDS.map((field) => [field, value]));
  // Twice, so that each finds what it may change.
  const kinds = [...Object.values(KIND), ...Object.values(KIND), 'something_new'];
  // The closing event has sound data and must have the highest number. With two rounds of kinds
  // and one unknown kind before it, 100 is enough for up to 49 kinds.
  const events = [...kinds.map((kind, at) => event(at + 1, kind, data)), event(100, KIND.text, { text: 'The end' })];

  // Finding the last text as the last item proves that nothing before it stopped the reading or
  // swallowed what follows.
  expect(logItems(events).at(-1)).toEqual({ type: 'text', key: '100', text: 'The end' });
  const readers = [
    currentTodos,
    backgroundTasks,
    latestCompact,
    latestLimits,
    lastMessage,
    runningModel,
    turnStartedAt,
  ];
  for (const read of readers) expect(() => read(events)).not.toThrow();
  // Broken questions must not stay open, as nobody could answer them properly.
  expect(openQuestions(logItems(events))).toEqual([]);
});
