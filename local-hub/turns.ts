// The turns of an agent as the events of a session's log. The sample logs are written with them, and the scripted agent
// plays them live.
import type { LogEvent } from '@/core/session/log/log-event';
import { KIND } from '@/core/session/log/log-event';
import type { WireRecord } from '@/lib/wire-data';

import type { Work } from './sample/work';

/** An event before it has a number and a time. */
export type Beat = Pick<LogEvent, 'kind' | 'data'>;

export interface Question {
  question: string;
  header: string;
  options: { label: string; description?: string }[];
  multiSelect?: boolean;
}

export const beat = (kind: string, data: WireRecord): Beat => ({ kind, data });

export const say = (text: string) => beat(KIND.text, { text });
export const think = (text: string) => beat(KIND.reasoning, { text });

export const call = (toolId: string, tool: string, input: WireRecord, output: string, ok = true): Beat[] => [
  beat(KIND.toolCall, { tool_id: toolId, tool, input }),
  beat(KIND.toolResult, { tool_id: toolId, ok, output }),
];

/** Waits for the person before the tool may run. */
export const permission = (requestId: string, tool: string, input: WireRecord, always?: string) =>
  beat(KIND.permission, { request_id: requestId, tool, input, ...(always && { always }) });

export const ask = (requestId: string, questions: Question[]) =>
  permission(requestId, 'AskUserQuestion', { questions });

export const endTurn = (tokens: number) =>
  beat(KIND.turnDone, {
    ok: true,
    cost_usd: tokens / 250_000,
    usage: {
      input_tokens: Math.round(tokens * 0.1),
      output_tokens: Math.round(tokens * 0.2),
      cache_read_tokens: tokens,
    },
  });

/** A helper of the agent that looks something up. */
function helper(toolId: string, work: Work): Beat[] {
  const inside = (beats: Beat[]) => beats.map(({ kind, data }) => beat(kind, { ...data, parent: toolId }));
  const input = { description: `find every use of ${fileName(work)}`, prompt: `Who uses ${fileName(work)}, and how?` };
  const [start, result] = call(toolId, 'Task', input, 'Three places use it, all in the same way.');
  const status = (data: WireRecord) => beat(KIND.task, { task: { tool_id: toolId, id: `${toolId}-run`, ...data } });
  return [
    start,
    status({ status: 'running' }),
    ...inside([
      ...call(`${toolId}-1`, 'Grep', { pattern: fileName(work) }, 'src/main\nsrc/tools/replay\ntest/helpers'),
      say('Three places use it, all in the same way.'),
    ]),
    status({ status: 'done', summary: 'Three places, all alike', tools: 1, tokens: 8400 }),
    result,
  ].flatMap((item) => item ?? []);
}

const fileName = ({ reads: [first] }: Work) => first?.path.split('/').at(-1) ?? 'it';

/**
 * Does the work and leaves the last word to the caller. `turn` makes the ids of its tool calls unique within a session,
 * `folder` is where the session works.
 */
export function workBeats(work: Work, turn: string, folder: string, { withHelper = false } = {}): Beat[] {
  const path = (name: string) => `${folder}/${name}`;
  const steps = [
    ...work.reads.slice(0, 1).map((file) => `Read ${file.path}`),
    ...(work.edit ? [`Change ${work.edit.path}`] : []),
    ...work.runs.map((run) => run.description),
  ];
  const todos = (done: number) =>
    steps.length < 3
      ? []
      : call(
          `${turn}-todos-${done}`,
          'TodoWrite',
          {
            todos: steps.map((content, at) => ({
              content,
              status: at < done ? 'completed' : at === done ? 'in_progress' : 'pending',
            })),
          },
          'The to-do list was updated.',
        );

  return [
    think(work.thought),
    ...todos(0),
    ...work.reads.flatMap((file, at) => call(`${turn}-read-${at}`, 'Read', { file_path: path(file.path) }, file.text)),
    ...(withHelper ? helper(`${turn}-helper`, work) : []),
    ...(work.edit
      ? [
          ...todos(1),
          ...call(
            `${turn}-edit`,
            'Edit',
            { file_path: path(work.edit.path), old_string: work.edit.from, new_string: work.edit.to },
            'The file was changed.',
          ),
        ]
      : []),
    ...work.runs.flatMap(({ command, description, output, fails }, at) =>
      call(`${turn}-run-${at}`, 'Bash', { command, description }, output, !fails),
    ),
    ...todos(steps.length),
  ];
}
