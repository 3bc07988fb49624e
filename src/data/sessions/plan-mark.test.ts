/*
 * Checks which log events move the plan's mark: the agent's own to-do calls and the results of
 * calls that created a task, but not a helper's calls.
 */
import { event } from '@/core/session/log/test-event';

import { planMark } from './plan-mark';

/**
 * The id joins tool and number, so "TaskCreate-1" in a result points to the call with number 1.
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
])('%s', (_name, events, mark) => expect(planMark(events)).toBe(mark));
