import { listOf, recordOf, textOf } from '@/lib/wire-data';

import type { LogEvent } from './log-event';
import { KIND } from './log-event';

export interface BackgroundJob {
  id: string;
  type: string;
  label: string;
  command?: string;
  /** When the job began; missing when its start is not in the log. */
  since?: string;
}

const ENDS_JOBS: string[] = [KIND.exited, KIND.interrupted];
const LONGEST_NAME = 60;

/**
 * The jobs that still run. This walks the whole log, so call it once for each new list of events, not whenever
 * something is drawn.
 */
export function backgroundTasks(events: LogEvent[]): BackgroundJob[] {
  const newest = events.findLast(({ kind }) => ENDS_JOBS.includes(kind) || kind === KIND.background);
  if (newest?.kind !== KIND.background) return [];
  return listOf(newest.data.tasks)
    .map(recordOf)
    .filter((job) => textOf(job.id))
    .map((job) => {
      const id = textOf(job.id);
      const launch = events.findLast(({ kind, data }) => kind === KIND.task && recordOf(data.task).id === id);
      const callId = textOf(recordOf(launch?.data.task).tool_id);
      const call = callId && events.findLast(({ kind, data }) => kind === KIND.toolCall && data.tool_id === callId);
      const input = recordOf(call ? call.data.input : undefined);
      const command = textOf(input.command);
      const described = textOf(input.description) || textOf(job.description);
      const label = described && described !== command ? described : commandName(command || described);
      return {
        id,
        type: textOf(job.type),
        label: label || id,
        ...(command && { command }),
        ...(launch && { since: launch.at }),
      };
    });
}

/** The first command of a shell call that does more than go to a folder. */
export function commandName(command: string): string {
  const parts = command
    .split(/&&|;|[\r\n]/)
    .map((part) => part.trim())
    .filter(Boolean);
  const name = parts.find((part) => !/^cd(\s|$)/.test(part)) ?? parts[0] ?? '';
  return name.length > LONGEST_NAME ? `${name.slice(0, LONGEST_NAME).trimEnd()}…` : name;
}
