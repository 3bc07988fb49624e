/*
 * Checks which items a log becomes, and which of them stay the same object while the log grows.
 * `logItems` reads a finished log with a new builder, while `grow` feeds one builder a longer log
 * at each step and returns every list, so that two moments can be compared. Events are joined by
 * ids in their data: `tool_id` ties results and tasks to a call, and `parent` puts an event inside
 * a helper. `toBe` checks for the same object, and `toMatchObject` looks at the named fields
 * alone.
 */
import { KIND } from './log-event';
import type { LogEvent } from './log-event';
import type { LogItem, ToolItem } from './log-item';
import { logItems, LogItemBuilder, openQuestions } from './log-item-builder';
import { event } from './test-event';

/** Updates one builder with a log that grows by each event. */
function grow(...events: LogEvent[]) {
  const builder = new LogItemBuilder();
  // Each step passes a new array that holds the same event objects. The builder takes the very
  // same array as "nothing new", so one array that grew in place would not be read again.
  return events.map((_, at) => builder.update(events.slice(0, at + 1)));
}

const call = (seq: number, toolId: string, tool = 'Bash', data = {}) =>
  event(seq, KIND.toolCall, { tool_id: toolId, tool, ...data });
const result = (seq: number, toolId: string, data = {}) =>
  event(seq, KIND.toolResult, { tool_id: toolId, ok: true, output: 'done', ...data });
/**
 * The type guard lets tests read `helper` and `result` without a cast, and the default accepts a
 * list that may be undefined.
 */
const toolsOf = (items: LogItem[] = []) => items.filter((item): item is ToolItem => item.type === 'tool');

test('the same events give the same list, new ones a new list with the items that stayed', () => {
  const builder = new LogItemBuilder();
  const events = [event(1, KIND.message, { text: 'Hi' }), call(2, 'a')];
  const items = builder.update(events);
  expect(builder.update(events)).toBe(items);
  const more = builder.update([...events, result(3, 'a')]);
  expect(more[0]).toBe(items[0]);
  // The list given out earlier must not change: the result goes into a new object for the call,
  // and the old one stays as it was.
  expect(items[1]).not.toHaveProperty('result');
  // The event gives no size, so it is the length of "done", 4.
  expect(more[1]).toMatchObject({ result: { ok: true, output: 'done', cut: false, size: 4, seq: 3 } });
});

test('an older page makes every item anew', () => {
  const builder = new LogItemBuilder();
  const [held] = builder.update([event(2)]);
  // The new event stands before the held one, so adding the tail would miss it. The builder has to
  // start over with a new reader.
  const items = builder.update([event(1), event(2)]);
  expect(items).toHaveLength(2);
  // `toContain` compares by identity: event 2 still has an item, but another object.
  expect(items).not.toContain(held);
});

describe('a helper', () => {
  test('is shown by its call, which changes with everything in it', () => {
    // Picks the lists after events 4 and 6. The calls are nested: `outer` holds `inner`, which
    // holds `deep`.
    const [, , , before = [], , after = []] = grow(
      call(1, 'outer', 'Task', { input: { description: 'Look', prompt: 'Look around' } }),
      call(2, 'inner', 'Agent', { parent: 'outer', model: 'small' }),
      call(3, 'deep', 'Bash', { parent: 'inner' }),
      event(4, KIND.text, { parent: 'outer', text: 'Hm' }),
      event(5, KIND.mode),
      result(6, 'deep', { parent: 'inner' }),
    );
    const [outer] = toolsOf(after);
    // The model comes from an event inside the run, not from the call that started it. `tools` is
    // 1 because `deep` counts for `inner`, not for `outer`.
    expect(outer?.helper).toMatchObject({ description: 'Look', prompt: 'Look around', model: 'small', tools: 1 });
    expect(outer?.helper?.items.map(({ type }) => type)).toEqual(['tool', 'text']);
    // Event 6 touched `deep` alone, two levels down. Each item around it must still be a new
    // object, or a screen that compares objects would miss the change.
    expect(outer).not.toBe(before[0]);
    // The text next to the changed call keeps its object.
    expect(outer?.helper?.items[1]).toBe(toolsOf(before)[0]?.helper?.items[1]);
    expect(toolsOf(outer?.helper?.items)[0]?.helper?.items).toMatchObject([{ key: '3', result: { seq: 6 } }]);
  });

  test('has an item of its own until its call is there; both then show the same', () => {
    const items = logItems([
      event(1, KIND.text, { parent: 'h', text: 'First' }),
      call(2, 'h', 'Task', { input: { description: 'Late' } }),
      event(3, KIND.text, { parent: 'h', text: 'Second' }),
    ]);
    // The helper's first event came before its call, so it got an item with a key of its own. That
    // item stays when the call arrives, and keys never change under the screen.
    expect(items.map(({ key }) => key)).toEqual(['helper-h', '2']);
    const [own, called] = toolsOf(items);
    // The call's description and the later text reach the earlier item too.
    expect(own?.helper).toMatchObject({ description: 'Late', items: [{ text: 'First' }, { text: 'Second' }] });
    expect(called?.helper).toEqual(own?.helper);
  });

  test('that another tool started leaves that call its result', () => {
    // The text names the Skill call as its parent, yet the helper gets a separate item. If it took
    // over the call, result 3 would have no place to show.
    const items = logItems([call(1, 's', 'Skill'), event(2, KIND.text, { parent: 's' }), result(3, 's')]);
    expect(items).toMatchObject([{ tool: 'Skill', result: { ok: true } }, { helper: { items: [{ key: '2' }] } }]);
  });

  test('runs until its task or the agent ends', () => {
    const task = (seq: number, data: object) => event(seq, KIND.task, { task: { tool_id: 'h', ...data } });
    // Gives the helper after each event. A queued task counts as running. The last task event has
    // no id, so `job` is kept from event 2, and its "done" replaces the "stopped" of the exit,
    // along with the end time.
    const helpers = grow(
      call(1, 'h', 'Task'),
      task(2, { id: 'job', status: 'queued', background: true }),
      event(3, KIND.exited),
      task(4, { status: 'done', summary: 'All good', tools: 7, tokens: 900 }),
    ).map((items) => toolsOf(items)[0]?.helper);
    expect(helpers).toMatchObject([
      { status: 'running', taskId: '', background: false },
      { status: 'running', taskId: 'job', background: true },
      { status: 'stopped', endedAt: event(3).at },
      { status: 'done', taskId: 'job', summary: 'All good', tools: 7, tokens: 900, endedAt: event(4).at },
    ]);
  });

  test('never holds itself', () => {
    // A call that names itself as parent stands in the log with an empty helper, since nesting it
    // would make an endless loop or lose it.
    expect(logItems([call(1, 'a', 'Task', { parent: 'a' })])).toMatchObject([{ key: '1', helper: { items: [] } }]);
    // Each call names the other as parent. The first goes into an item for `b`; the second would
    // close the circle, so it stands in the log.
    const items = logItems([call(1, 'a', 'Task', { parent: 'b' }), call(2, 'b', 'Task', { parent: 'a' })]);
    expect(items).toMatchObject([{ key: 'helper-b', helper: { items: [{ key: '1' }] } }, { key: '2' }]);
  });
});

describe('a steer', () => {
  const steer = event(2, KIND.message, { text: 'Wait', steer: 's' });
  // The end of a turn leaves a steer waiting. The other two events change the steer's item, which
  // came earlier, so the builder makes every item anew for them.
  test.each([
    ['waits after the turn', event(3, KIND.turnDone, { ok: true }), 'waiting'],
    ['is read when the agent says so', event(3, KIND.steered, { request_id: 's', ok: true }), 'read'],
    ['is unconfirmed when the agent stops', event(3, KIND.exited), 'unconfirmed'],
  ])('%s', (_name, next, state) => {
    const [, before = [], after = []] = grow(event(1), steer, next);
    expect(before[1]).toMatchObject({ steerId: 's', turn: '', steer: { state: 'waiting' } });
    expect(after[1]).toMatchObject({ steer: { state } });
    // A builder that followed the log must agree with one that reads it whole.
    expect(logItems([event(1), steer, next])).toEqual(after);
  });
});

test('a rewind takes away what it went back over, and only the newest can be undone', () => {
  // Skips to the lists after the two rewinds and the undo.
  const [, , , first, second, undone] = grow(
    event(1, KIND.message),
    event(2),
    event(3),
    event(4, KIND.rewound, { seq: 3, text: 'Back' }),
    event(5, KIND.rewound, { seq: 2, text: 'Back again', files: true }),
    event(6, KIND.rewindUndone, { rewind: 5, text: 'Undone' }),
  );
  expect(first).toMatchObject([{ key: '1' }, { key: '2' }, { seq: 4, canUndo: true, undone: false }]);
  // Going back to 2 also hides the first rewind, event 4.
  expect(second).toMatchObject([{ key: '1' }, { seq: 5, files: true, canUndo: true }]);
  // Undoing rewind 5 brings back 2 and 4. Since rewind 4 holds again, 3 stays hidden.
  expect(undone?.map(({ key }) => key)).toEqual(['1', '2', '4', '5', '6']);
  // Rewind 4 is in force again but is not the newest, so it cannot be undone, and neither can 5 a
  // second time.
  expect(undone?.slice(2, 4)).toMatchObject([{ canUndo: false }, { undone: true, canUndo: false }]);
});

describe('a question', () => {
  const ask = (seq: number, requestId: string, data = {}) =>
    event(seq, KIND.permission, { request_id: requestId, tool: 'Bash', ...data });

  test('is open until it is answered or the agent goes on', () => {
    const items = logItems([
      ask(1, 'answered'),
      ask(2, 'lapsed'),
      event(3, KIND.answer, { request_id: 'answered', allow: true, answers: { 'Which?': 'Both', 'Why?': 7 } }),
      event(4, KIND.turnDone, { ok: true, more: true }),
      event(5, KIND.answer, { request_id: 'lapsed', allow: true }),
      ask(6, 'open', { always: 'npm' }),
    ]);
    // Six events give three items: answers change their question, and a turn with `more` shows
    // nothing, though it does make question 2 lapse. The answer 7 is dropped because it is not a
    // string.
    expect(items).toMatchObject([
      { answer: { allow: true, always: false, message: '', answers: { 'Which?': 'Both' } }, lapsed: false },
      { lapsed: true },
      { lapsed: false, always: 'npm' },
    ]);
    // An answer that comes after the question lapsed is ignored.
    expect(items[1]).not.toHaveProperty('answer');
    expect(openQuestions(items).map(({ requestId }) => requestId)).toEqual(['open']);
  });

  test('of a helper stands in the log and names the helper', () => {
    const items = logItems([
      call(1, 'h', 'Task', { input: { description: 'Tidy up' } }),
      call(2, 'c', 'Bash', { parent: 'h' }),
      ask(3, 'q', { parent: 'h', tool_id: 'c' }),
    ]);
    // The helper's Bash call is inside the helper, so the question comes second in the log itself.
    expect(items[1]).toMatchObject({ type: 'permission', helper: 'Tidy up' });
  });

  test('of the ask tool makes no item of its own', () => {
    expect(logItems([call(1, 'c', 'AskUserQuestion')])).toEqual([]);
  });
});

describe('the end of a turn', () => {
  const write = (seq: number, status: string) =>
    call(seq, `t${seq}`, 'TodoWrite', { input: { todos: [{ content: 'Build', status }] } });

  test('shows the to-dos when they changed, and what the turn took', () => {
    const items = logItems([
      event(1, KIND.message),
      write(2, 'in_progress'),
      call(3, 'e', 'Edit', { input: { file_path: '/a' } }),
      event(4, KIND.turnDone, { ok: true, cost_usd: 0.2, usage: { input_tokens: 5 } }),
      event(5, KIND.turnDone, { ok: true }),
    ]);
    // Skips the message and the two calls. Events are a second apart, so 1 to 4 takes 3 seconds.
    // Event 4 makes two items, hence the prefix in the first key. The second turn repeats no
    // to-dos, and its file count starts again at 0.
    expect(items.slice(3)).toEqual([
      { type: 'todos', key: 'todos-4', todos: [{ text: 'Build', status: 'in_progress' }] },
      { type: 'turn', key: '4', at: event(4).at, seconds: 3, cost: 0.2, tokens: 5, files: 1 },
      { type: 'turn', key: '5', at: event(5).at, files: 0 },
    ]);
  });

  // The code `max_turns` becomes a quiet sentence, while other text is shown as an error. A
  // failure without text shows nothing.
  test.each([
    [{ text: 'max_turns' }, [{ tone: 'quiet', text: 'The turn stopped.' }]],
    [{ text: 'No more credit.' }, [{ tone: 'error', text: 'No more credit.' }]],
    [{ ok: false }, []],
    [{ ok: true, more: true }, []],
  ])('%j', (data, items) => expect(logItems([event(1, KIND.turnDone, data)])).toMatchObject(items));
});

test('cards change in place when their later events come', () => {
  const items = logItems([
    event(1, KIND.secretRequest, { request_id: 's', name: 'KEY', state: 'later' }),
    event(2, KIND.secretsConsent, { consent_id: 'c', project: 'Web' }),
    event(3, KIND.pullAction, { action_id: 'p', title: 'Fix' }),
    event(4, KIND.sessionMove, { ask_id: 'm', to: 'Desk' }),
    event(5, KIND.skillDraft, { draft_id: 'd', name: 'Deploy', files: 0 }),
    event(6, KIND.secretRequest, { request_id: 's', state: 'given' }),
    event(7, KIND.secretsConsent, { consent_id: 'c', state: 'allowed' }),
    event(8, KIND.pullAction, { action_id: 'p', state: 'ok' }),
    event(9, KIND.sessionMove, { ask_id: 'm', state: 'moved' }),
    event(10, KIND.skillDraft, { draft_id: 'd', name: 'Deploy' }),
  ]);
  // Ten events give six items, each with the key of its first event. Secrets and consents keep the
  // name or project they had, but a pull action or move is replaced whole, so its title or target
  // is empty here. A second skill draft gets its own item and marks the first as `later`; a
  // missing file count becomes 1, while 0 stays 0.
  expect(items).toMatchObject([
    { key: '1', name: 'KEY', state: 'given' },
    { key: '2', consent: { project: 'Web', state: 'allowed' } },
    { key: '3', card: { title: '', state: 'ok' } },
    { key: '4', card: { to: '', state: 'moved' } },
    { key: '5', files: 0, later: true },
    { key: '10', files: 1, later: false },
  ]);
});

test('steps that follow each other share an item', () => {
  const step = (seq: number, data = {}) => event(seq, KIND.progress, { text: `Step ${seq}`, ...data });
  const [first, second] = grow(step(1), step(2, { device_move: { id: 'm', to: 'Desk' } }));
  // Checked after step 2 was added, so this also shows that the earlier list did not gain a step.
  expect(first).toEqual([{ type: 'progress', key: '1', steps: ['Step 1'] }]);
  expect(second).toMatchObject([{ steps: ['Step 1', 'Step 2'], move: { id: 'm', to: 'Desk', from: '' } }]);
  // An event in between ends the run, so step 3 starts a new item.
  expect(logItems([step(1), event(2), step(3)])).toHaveLength(3);
});

test('reasoning takes the time since the last event that is shown', () => {
  const reasoning = (seq: number, data = {}) => event(seq, KIND.reasoning, data);
  // The first has nothing before it to measure from. The hidden one at 4 does not restart the
  // clock, so the last takes 9 - 1 = 8 seconds, not 5.
  expect(logItems([reasoning(1), reasoning(4, { hidden: true }), reasoning(9)])).toEqual([
    { type: 'reasoning', key: '1', text: '' },
    { type: 'reasoning', key: '9', text: '', seconds: 8 },
  ]);
});
