// The agent's to-do list, followed through its calls of the to-do tools.
import type { WireRecord } from '@/lib/wire-data';
import { listOf, recordOf, textOf } from '@/lib/wire-data';

import { followLog } from './follow-log';
import type { LogEvent } from './log-event';
import { KIND, parentOf } from './log-event';
import type { TodoItem } from './log-item';

/** `write` replaces the whole list, `create` adds one task, `update` changes or deletes one. */
export const TODO_TOOL = { write: 'TodoWrite', create: 'TaskCreate', update: 'TaskUpdate' } as const;

const TODO_TOOLS: string[] = Object.values(TODO_TOOL);
const DELETED = 'deleted';

interface Line {
  id: string;
  todo: TodoItem;
}

export const isTodoTool = (tool: string) => TODO_TOOLS.includes(tool);

export class TodoTracker {
  /** Set by every to-do call; whoever shows the list clears it. */
  changed = false;
  /** The number of the event that last changed the list, 0 without one. */
  seq = 0;
  private lines: Line[] = [];
  /** The line of each "TaskCreate" call that has no result yet, by tool id. */
  private readonly pending = new Map<string, Line>();

  /** Reads the next event. Only the session's own to-do list counts, not those of its helpers. */
  add(event: LogEvent) {
    const { kind, seq, data } = event;
    if ((kind !== KIND.toolCall && kind !== KIND.toolResult) || parentOf(event)) return;
    const toolId = textOf(data.tool_id);
    const counts =
      kind === KIND.toolCall
        ? this.call(toolId, textOf(data.tool), recordOf(data.input))
        : this.result(toolId, textOf(data.output));
    if (counts) this.seq = seq;
  }

  call(toolId: string, tool: string, input: WireRecord): boolean {
    if (!isTodoTool(tool)) return false;
    this.changed = true;
    if (tool === TODO_TOOL.write) this.write(input);
    else if (tool === TODO_TOOL.create) this.create(toolId, input);
    else this.update(input);
    return true;
  }

  /** The result of a created task names the id by which later calls know it. */
  result(toolId: string, output: string): boolean {
    const line = this.pending.get(toolId);
    if (line) line.id = /Task #(\w+) created/.exec(output)?.[1] ?? line.id;
    return this.pending.delete(toolId);
  }

  list(): TodoItem[] {
    return this.lines.map(({ todo }) => todo);
  }

  private write(input: WireRecord) {
    this.lines = listOf(input.todos)
      .map(recordOf)
      .map(({ content, subject, status }, at) => ({
        id: String(at + 1),
        todo: { text: textOf(content) || textOf(subject), status: statusOf(status) },
      }));
  }

  private create(toolId: string, input: WireRecord) {
    // A task that is added after a finished list begins a new list.
    if (this.lines.every(({ todo }) => todo.status === 'completed')) this.lines = [];
    const text = textOf(input.subject) || textOf(input.description);
    const line: Line = { id: `#${this.lines.length + 1}`, todo: { text, status: 'pending' } };
    this.lines.push(line);
    this.pending.set(toolId, line);
  }

  private update({ taskId, status, subject }: WireRecord) {
    const line = this.lines.find(({ id }) => id === taskId);
    if (!line) return;
    if (status === DELETED) {
      this.lines = this.lines.filter((other) => other !== line);
      return;
    }
    line.todo = {
      text: textOf(subject) || line.todo.text,
      status: typeof status === 'string' ? statusOf(status) : line.todo.status,
    };
  }
}

const statusOf = (status: unknown): TodoItem['status'] =>
  status === 'in_progress' || status === 'completed' ? status : 'pending';

const follow = followLog(() => new TodoTracker());

/** The list as it is now. */
export const currentTodos = (events: LogEvent[]): TodoItem[] => follow(events).list();

/** Changes with the agent's own plan: a new mark means a new plan to fetch. */
export const planMark = (events: LogEvent[]): number => follow(events).seq;
