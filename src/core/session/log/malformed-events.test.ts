// A sound log with events of every kind, spoiled in one place at a time and at every depth. It may then show nonsense,
// but it is read to its end.
import type { WireRecord } from '@/lib/wire-data';

import { askedQuestions } from '@/core/session/asks/agent-questions';
import { backgroundTasks } from './background-jobs';
import type { LogEvent } from './log-event';
import { KIND } from './log-event';
import { latestLimits } from './log-facts';
import { lastMessage, latestCompact, runningModel } from '@/core/session/web-page/log-facts';
import { logItems } from './log-item-builder';
import { event } from './test-event';
import { applyLiveEvent, EMPTY_LOG, mergeEvents } from './thread-log';
import { currentTodos } from './todo-tracker';
import { summarizeTool } from '@/core/session/tools/tool-summary';
import { turnStartedAt } from './turn-tally';

const text = 'Some words';
const session = { thread_id: 't', title: text, project_key: 'WEB' };
const usage = { input_tokens: 1 };
const element = { text, rect: { x: 1 }, owners: [text], source: { file: '/a', line: 1 } };
/**
 * The `tool_id` is that of the `Task` call below, so the task events reach a real run instead of
 * being ignored.
 */
const task = { tool_id: 'h', id: 'job', status: 'done', summary: text, tools: 1, tokens: 1 };
const call = (tool_id: string, tool: string, input: WireRecord): [string, WireRecord] => [
  KIND.toolCall,
  { tool_id, tool, input },
];

/**
 * The place in this list decides the seq: the first entry gets 1. The undo therefore names rewind
 * 1, and a new entry ahead of it would break that link. Other entries are tied by ids, such as the
 * question and answer `q` or the steer `s`, so that spoiling one side also tests the other. The
 * last lines add a bare event of every kind, and one of a kind that doesn't exist.
 */
const SOUND: [kind: string, data: WireRecord][] = [
  // First, so that they hide nothing else, whatever they name.
  [KIND.rewound, { seq: 1, text, files: true }],
  [KIND.rewindUndone, { rewind: 1, text }],
  [KIND.started, { model: 'large' }],
  [KIND.message, { text, turn: '1', hidden: false, attachments: [{ id: 'f', name: 'a.png' }], from: session }],
  [KIND.message, { text, quotes: [{ text, from_seq: 1 }], forked_from: session, by: 'orvane', reason: 'restart' }],
  [KIND.message, { steer: 's', elements: [{ url: '/', viewport: {}, elements: [element], marks: [{ x1: 1 }] }] }],
  [KIND.steered, { request_id: 's', ok: false, text }],
  call('h', 'Task', { description: text, prompt: text, command: 'make' }),
  [KIND.text, { text, parent: 'h', model: 'small' }],
  [KIND.reasoning, { text, parent: 'h' }],
  call('w', 'TodoWrite', { todos: [{ content: text, status: 'pending' }] }),
  call('u', 'TaskUpdate', { taskId: '1', status: 'completed', subject: text }),
  call('c', 'TaskCreate', { subject: text }),
  call('e', 'MultiEdit', { file_path: '/a', edits: [{ old_string: 'a', new_string: 'b' }] }),
  call('f', 'file_change', { changes: [{ path: '/b' }] }),
  [KIND.toolResult, { tool_id: 'c', ok: true, output: 'Task #2 created', output_size: 9 }],
  [KIND.permission, { request_id: 'q', tool_id: 'e', input: { questions: [{ question: text, options: [{}] }] } }],
  [KIND.answer, { request_id: 'q', allow: true, answers: { [text]: text } }],
  [KIND.task, { task }],
  [KIND.taskProgress, { task }],
  [KIND.turnDone, { ok: true, cost_usd: 1, usage }],
  [KIND.turnDone, { ok: true, text, models: [{ cost_usd: 1, usage }] }],
  [KIND.limits, { limits: { window: 'day', utilization: 0.5 } }],
  [KIND.progress, { text, device_move: { id: 'm', to: 'Desk' } }],
  [KIND.sessionSent, { to: session, kind: 'notify', text }],
  [KIND.compact, { text, compact: { status: 'done', pre_tokens: 9, post_tokens: 1 } }],
  [KIND.fallback, { model: 'small', fallback: { from: 'large', to: 'small' } }],
  [KIND.imported, { provider: 'codex', device: 'Desk' }],
  [KIND.designMode, { on: true, title: text }],
  [KIND.secretRequest, { request_id: 'k', name: 'KEY', state: 'open' }],
  [KIND.secretsConsent, { consent_id: 'k', kind: 'reach', state: 'open' }],
  [KIND.pullAction, { action_id: 'p', number: 1, state: 'asked' }],
  [KIND.sessionMove, { ask_id: 'm', to: 'Desk', state: 'asked' }],
  [KIND.skillDraft, { draft_id: 'd', name: text, files: 1 }],
  [KIND.htmlPage, { page_id: 'p', title: text, bytes: 1 }],
  [KIND.pagePublished, { page_id: 'p', title: text, version: 1 }],
  ...[...Object.values(KIND), 'something_new'].map((kind): [string, WireRecord] => [kind, { text }]),
  [KIND.background, { tasks: [{ id: 'job', type: 'shell', description: text }] }],
];

/** Copies of the value, each with one thing in it replaced: the value itself, a field, an entry. */
function spoiled(value: unknown, wrong: unknown): unknown[] {
  // A plain value has nothing inside, so the replacement is its one spoiled form.
  if (typeof value !== 'object' || value === null) return [wrong];
  // Goes down into every field and builds a fresh object or array around each spoiled part, so the
  // sound data is never changed. `{ a: { b: 1 } }` spoiled with null gives null, `{ a: null }` and
  // `{ a: { b: null } }`.
  const inside = Object.entries(value).flatMap(([key, part]) =>
    spoiled(part, wrong).map((other) => Object.assign(Array.isArray(value) ? [] : {}, value, { [key]: other })),
  );
  return [wrong, ...inside];
}

/**
 * Each of these reads the whole list of events by itself. What they return is ignored here; they
 * just must not throw.
 */
const FACTS = [currentTodos, backgroundTasks, latestCompact, latestLimits, lastMessage, runningModel, turnStartedAt];

/** Does everything that a screen does with a log, and gives its last item. */
function readAll(page: LogEvent[]) {
  const { events } = mergeEvents(EMPTY_LOG, page);
  for (const read of FACTS) read(events);
  // Events that arrive live take another path than a loaded page, so each one is also applied
  // alone to an empty log.
  for (const held of events) applyLiveEvent(EMPTY_LOG, { ...held, seq: 0, thread_id: 't' });
  const items = logItems(events);
  // The reader stores tool and question input without looking into all of it. Spoiled input may
  // first do harm when it is summed up for the screen, so that is done here too.
  for (const item of items) {
    if (item.type === 'tool') summarizeTool(item.tool, item.input);
    if (item.type === 'permission') askedQuestions(item.input);
  }
  return items.at(-1);
}

// Each value goes wrong in its own way. `constructor` is a name that plain objects inherit, so a
// careless lookup finds something. The last one has a length like an array but can't be turned
// into a string. The list is wrapped once more because `test.each` spreads each row into
// arguments.
test.each([[undefined], [null], [true], [-1.5], ['constructor'], [[null, 7]], [{ length: 1, toString: null }]])(
  'a log with %j in any one place is read to its end',
  (wrong) => {
    const sound = SOUND.map(([kind, data], at) => event(at + 1, kind, data));
    // Comes after all others and has no parent, so it has to be the last item of the main list
    // whatever was spoiled before it.
    const end = event(sound.length + 1, KIND.text, { text: 'The end' });
    for (const one of sound) {
      // Includes the case where the whole data is replaced, not just something in it.
      for (const data of spoiled(one.data, wrong)) {
        // Swaps in the spoiled copy at the same place and with the same seq; all other events stay
        // sound.
        const page = sound.map((other) => (other === one ? ({ ...one, data } as LogEvent) : other));
        expect(readAll([...page, end])).toMatchObject({ text: 'The end' });
      }
    }
  },
);
