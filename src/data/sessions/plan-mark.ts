import type { LogEvent } from '@/core/session/log-event';
import { KIND, parentOf } from '@/core/session/log-event';
import { isTodoTool, TODO_TOOL } from '@/core/session/todo-tracker';
import { textOf } from '@/lib/wire-data';

const marks = new WeakMap<LogEvent[], number>();

/** The number of the event that last changed the agent's own plan, 0 without one: a new one means a new plan to fetch. */
export function planMark(events: LogEvent[]): number {
  const known = marks.get(events);
  if (known !== undefined) return known;
  const mark = findMark(events);
  marks.set(events, mark);
  return mark;
}

function findMark(events: LogEvent[]): number {
  let mark = 0;
  /** The result of such a call changes the plan once more: it brings the number of the new task. */
  const created = new Set<string>();
  // This walk is made at every event of a session on show: most events get no more than a look at their kind.
  const { toolCall, toolResult } = KIND;
  for (const event of events) {
    if (event.kind === toolCall) {
      const tool = textOf(event.data.tool);
      if (!isTodoTool(tool) || parentOf(event)) continue;
      mark = event.seq;
      if (tool === TODO_TOOL.create) created.add(textOf(event.data.tool_id));
    } else if (event.kind === toolResult && created.size > 0 && created.has(textOf(event.data.tool_id))) {
      if (!parentOf(event)) mark = event.seq;
    }
  }
  return mark;
}
