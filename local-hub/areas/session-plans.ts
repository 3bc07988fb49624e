// What the agent of a session has set itself to do, and what it keeps running beside its turn.
import type { LogEvent } from '@/core/session/log/log-event';
import { KIND, parentOf } from '@/core/session/log/log-event';
import { TODO_TOOL } from '@/core/session/log/todo-tracker';
import type { PlanList, PlanStep, ThreadPlan } from '@/data/sessions/records';
import { listOf, recordOf, textOf } from '@/lib/wire-data';

import type { MemberCalls } from '../calls';
import { find } from '../hub-error';
import { change, log } from '../session-log';
import { beat } from '../turns';
import { threadIn } from './sessions';

/**
 * How many ended lists are shown beside the current one.
 */
const EARLIER_KEPT = 5;

export const sessionPlanCalls: MemberCalls = {
  'GET /threads/{id}/plan': ({ company, path }) => planIn(company.logs.get(threadIn(company, path.id).id)),

  'POST /threads/{id}/tasks/{task}/stop': (visit) => {
    // Background jobs have no store of their own. The newest background event holds the whole
    // list, so that event alone is read, and stopping a job means logging a new event without it.
    const thread = threadIn(visit.company, visit.path.id);
    const newest = visit.company.logs.get(thread.id).findLast(({ kind }) => kind === KIND.background);
    const jobs = listOf(newest?.data.tasks).map(recordOf);
    const stopped = find(jobs, ({ id }) => id === visit.path.task, 'background job');
    const tasks = jobs.filter((job) => job !== stopped);
    log(visit, thread, beat(KIND.background, { tasks }));
    // The count on the session comes from the same list as the event, so the two agree.
    change(visit, thread, { background_jobs: tasks.length });
  },
};

/** A to-do list goes on for as long as its steps are the same. With other steps it takes the place of the one before. */
function planIn(events: LogEvent[]): ThreadPlan {
  const lists: PlanList[] = [];
  let seq = 0;
  for (const event of events) {
    // Only writes of the to-do list count, and those made under a parent event are passed over.
    if (event.kind !== KIND.toolCall || event.data.tool !== TODO_TOOL.write || parentOf(event)) continue;
    const todos = listOf(recordOf(event.data.input).todos).map(recordOf);
    let list = lists.at(-1);
    // The old list ends at the very moment the new one starts, so there is no gap between them.
    if (!list || !goesOn(list, todos)) {
      if (list) list.ended_at = event.at;
      lists.push((list = { started_at: event.at, steps: [] }));
    }
    // The steps as they were before this write; stepOf takes ids and times over from them by
    // position. In a new list there are none, and the ids become "1", "2" and so on.
    const { steps } = list;
    list.steps = todos.map((todo, at) => stepOf(todo, steps[at] ?? { id: String(at + 1) }, event.at));
    seq = event.seq;
  }
  // With eight lists, the slice takes places 2 to 6, and the reversal puts the latest ended one
  // first. Without any list, seq is 0 and current is undefined.
  return { seq, current: lists.at(-1), earlier: lists.slice(-1 - EARLIER_KEPT, -1).reverse() };
}

type Todo = Record<string, unknown>;

/**
 * A list whose steps are all completed does not go on, so writing the same steps again starts a
 * new one. The same holds for an empty list, as some() is false there.
 */
const goesOn = ({ steps }: PlanList, todos: Todo[]) =>
  steps.length === todos.length &&
  steps.some(({ status }) => status !== 'completed') &&
  steps.every(({ text }, at) => text === todos[at]?.content);

function stepOf(todo: Todo, before: Pick<PlanStep, 'id' | 'started_at' | 'done_at'>, at: string): PlanStep {
  const status = todo.status === 'completed' || todo.status === 'in_progress' ? todo.status : 'pending';
  // Times are kept once set: a step that goes back to pending keeps its started_at, and one that
  // goes straight from pending to completed has none.
  return {
    id: before.id,
    text: textOf(todo.content),
    status,
    doing: (status === 'in_progress' && textOf(todo.activeForm)) || undefined,
    started_at: before.started_at ?? (status === 'in_progress' ? at : undefined),
    done_at: before.done_at ?? (status === 'completed' ? at : undefined),
  };
}
