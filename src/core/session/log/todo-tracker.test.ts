/*
 * Follows the to-do list through calls and results, first by driving a tracker directly and then
 * through the functions that read a whole log. Direct steps show how lines get their ids, how they
 * are replaced, changed and deleted, and when the changed flag is set. The log tests add what only
 * events carry: the parent that marks a helper's call, and the number that becomes the plan's
 * mark.
 */
import { event } from './test-event';
import { currentTodos, planMark, TodoTracker } from './todo-tracker';

/** The list after calls of the to-do tools, as "text: status". */
function listAfter(...steps: ([tool: string, input: object, toolId?: string] | [result: string, toolId: string])[]) {
  const tracker = new TodoTracker();
  for (const step of steps) {
    // A string in second place means a result step, written as output and then tool id, the
    // reverse of the order that `result` takes.
    if (typeof step[1] === 'string') tracker.result(step[1], step[0]);
    else tracker.call(step[2] ?? '', step[0], { ...step[1] });
  }
  return tracker.list().map(({ text, status }) => `${text}: ${status}`);
}

test('a written list replaces the one before', () => {
  // The second entry has no `content`, so its `subject` is used, and its unknown status becomes
  // pending. The null still yields a line, with empty text.
  const todos = [{ content: 'a', status: 'completed' }, { subject: 'b', status: 'later' }, null];
  expect(listAfter(['TaskCreate', { subject: 'old' }], ['TodoWrite', { todos }])).toEqual([
    'a: completed',
    'b: pending',
    ': pending',
  ]);
});

test('created tasks answer to the ids that their results name', () => {
  // Until its result arrives the task has the id "#1", so the first update finds no line. The
  // result renames it to "7", and the last update then matches; its empty subject keeps the text
  // "a".
  expect(
    listAfter(
      ['TaskCreate', { subject: 'a' }, 'call'],
      ['TaskUpdate', { taskId: '7', status: 'completed' }],
      ['Task #7 created successfully', 'call'],
      ['TaskUpdate', { taskId: '7', status: 'in_progress', subject: '' }],
    ),
  ).toEqual(['a: in_progress']);
});

test('an id finds its task though others were deleted meanwhile', () => {
  // Waiting calls hold the line itself, not its position. After "1" is deleted, x moves to the
  // front, but its result still gives "2" to x and not to y.
  expect(
    listAfter(
      ['TodoWrite', { todos: [{ content: 'old' }] }],
      ['TaskCreate', { subject: 'x' }, 'x'],
      ['TaskCreate', { subject: 'y' }, 'y'],
      ['TaskUpdate', { taskId: '1', status: 'deleted' }],
      ['Task #2 created', 'x'],
      ['Task #3 created', 'y'],
      ['TaskUpdate', { taskId: '2', status: 'completed' }],
    ),
  ).toEqual(['x: completed', 'y: pending']);
});

test('a task after a finished list begins a new one', () => {
  const todos = [{ content: 'done', status: 'completed' }];
  // The new task has no subject, so its description becomes the text.
  expect(listAfter(['TodoWrite', { todos }], ['TaskCreate', { description: 'next' }])).toEqual(['next: pending']);
});

test('any to-do call marks the list as changed, other calls do not', () => {
  const tracker = new TodoTracker();
  tracker.call('', 'Bash', {});
  expect(tracker.changed).toBe(false);
  // The flag is set before the id is looked up, so even an update that matches no line counts as a
  // change.
  tracker.call('', 'TaskUpdate', { taskId: 'unknown' });
  expect(tracker.changed).toBe(true);
});

test('the list of a log is that of the session itself, not of its helpers', () => {
  const create = (seq: number, subject: string, data = {}) =>
    event(seq, 'tool_call', { tool_id: `${seq}`, tool: 'TaskCreate', input: { subject }, ...data });
  const events = [
    create(1, 'a'),
    create(2, 'b', { parent: 'helper' }),
    event(3, 'tool_result', { tool_id: '1', output: 'Task #5 created' }),
    event(4, 'tool_call', { tool: 'TaskUpdate', input: { taskId: '5', status: 'completed' } }),
  ];
  expect(currentTodos(events)).toEqual([{ text: 'a', status: 'completed' }]);
});

/**
 * The tool id is built from the tool and the number, so a result has to name its call as in
 * "TaskCreate-1".
 */
const call = (seq: number, tool: string, parent?: string) =>
  event(seq, 'tool_call', { tool, tool_id: `${tool}-${seq}`, parent });
const result = (seq: number, tool_id: string) => event(seq, 'tool_result', { tool_id });

test.each([
  ['no to-do tool', [call(1, 'Bash'), result(2, 'Bash-1')], 0],
  ['a list, and its result', [call(1, 'TodoWrite'), result(2, 'TodoWrite-1')], 1],
  ['a new task', [call(1, 'TaskCreate')], 1],
  ['a new task with its number', [call(1, 'TaskCreate'), call(2, 'Bash'), result(3, 'TaskCreate-1')], 3],
  ['an update', [call(1, 'TaskCreate'), result(2, 'TaskCreate-1'), call(3, 'TaskUpdate')], 3],
  ['a helper’s list', [call(1, 'TodoWrite'), call(2, 'TodoWrite', 'helper')], 1],
])('the mark of the plan after %s', (_name, events, mark) => expect(planMark(events)).toBe(mark));
