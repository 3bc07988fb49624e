import { followLog } from '@/core/session/log/follow-log';
import type { LogEvent } from '@/core/session/log/log-event';
import { KIND, parentOf } from '@/core/session/log/log-event';
import { isTodoTool, TODO_TOOL } from '@/core/session/log/todo-tracker';
import { textOf } from '@/lib/wire-data';

class PlanMark {
  seq = 0;
  /**
   * The calls that have created a task. Their results change the plan once more, as they bring the number of the new
   * task.
   */
  private readonly created = new Set<string>();

  add(event: LogEvent) {
    const { kind, seq, data } = event;
    if (kind === KIND.toolCall) {
      const tool = textOf(data.tool);
      if (!isTodoTool(tool) || parentOf(event)) return;
      this.seq = seq;
      if (tool === TODO_TOOL.create) this.created.add(textOf(data.tool_id));
    } else if (kind === KIND.toolResult && this.created.has(textOf(data.tool_id)) && !parentOf(event)) {
      this.seq = seq;
    }
  }
}

const follow = followLog(() => new PlanMark());

/** The number of the event that last changed the agent's own plan, 0 without one: a new one means a new plan to fetch. */
export const planMark = (events: LogEvent[]): number => follow(events).seq;
