// What the hub works out about a session from its log.
import type { NextPrompts, ThreadCapabilities } from '@/core/hub/threads/records';
import type { ContextUsage } from '@/core/session/context-usage';
import type { LogEvent } from '@/core/session/log/log-event';
import { KIND } from '@/core/session/log/log-event';
import type { PlanLimit } from '@/core/session/plan-limits';
import type { Thread } from '@/core/session/thread';
import { relativeTo, TOOL } from '@/core/session/tools/tool-summary';
import { HOUR_MS } from '@/lib/durations';
import { listOf, recordOf, textOf } from '@/lib/wire-data';

import type { Beat } from './turns';

/**
 * `contextOf` takes both numbers into its cap on messages, so changing either one moves the cap.
 */
const WINDOW = 200_000;
const BUFFER = 33_000;

/** The window fills as the log grows and starts anew when the conversation is compacted. */
export function contextOf(log: LogEvent[]): ContextUsage {
  // Without a compaction this is -1, and the count below takes in the whole log.
  const compacted = log.findLastIndex(({ kind }) => kind === KIND.compact);
  // Each event after the last compaction adds 310 tokens to a base of 2400, so 10 events give
  // 5500. The cap is 200,000 - 33,000 - 22,000 = 145,000, reached at 460 events. It holds `used`
  // to 166,400, so the free share never drops below 600.
  const messages = Math.min(2400 + 310 * (log.length - 1 - compacted), WINDOW - BUFFER - 22_000);
  // The 21,400 is the instructions and tools below, 6200 + 15,200, and must change with them. The
  // deferred skills stay out of it.
  const used = messages + 21_400;
  return {
    max_tokens: WINDOW,
    total_tokens: used,
    categories: [
      { id: 'system', name: 'Instructions', tokens: 6200, kind: 'used' },
      { id: 'tools', name: 'Tools', tokens: 15_200, kind: 'used' },
      { id: 'messages', name: 'Messages', tokens: messages, kind: 'used' },
      { id: 'skills', name: 'Skills', tokens: 4100, kind: 'deferred' },
      { id: 'buffer', name: 'Kept for compacting', tokens: BUFFER, kind: 'buffer' },
      { id: 'free', name: 'Free', tokens: WINDOW - BUFFER - used, kind: 'free' },
    ],
  };
}

/** The counts of the newest to-do list. */
export function todosIn(beats: Beat[]): Thread['todos'] {
  // Only the last call counts; nothing is merged from earlier lists. On undefined, `log` leaves
  // the session's counts as they are.
  const call = beats.findLast(({ data }) => data.tool === 'TodoWrite');
  if (!call) return undefined;
  const todos = listOf(recordOf(call.data.input).todos).map(recordOf);
  // With nothing in progress, `doing` is left out of the result.
  const doing = todos.find(({ status }) => status === 'in_progress')?.content;
  return {
    done: todos.filter(({ status }) => status === 'completed').length,
    total: todos.length,
    ...(typeof doing === 'string' && { doing }),
  };
}

/** The paths that the agent edited in these events, each once. */
export function editedFiles({ work_dir }: Thread, beats: Beat[]): string[] {
  const edits = beats.filter(({ kind, data }) => kind === KIND.toolCall && data.tool === TOOL.edit);
  // Paths are made relative before the set drops repeats, and they keep the order of their first
  // edit.
  return [...new Set(edits.map(({ data }) => relativeTo(textOf(recordOf(data.input).file_path), work_dir)))];
}

export function planLimits(now: Date): PlanLimit[] {
  const inHours = (hours: number) => new Date(now.getTime() + hours * HOUR_MS).toISOString();
  return [
    { kind: 'five_hour', percent: 42, resets_at: inHours(2.4) },
    { kind: 'weekly_all', percent: 67, resets_at: inHours(61) },
  ];
}

/**
 * Commands and skills stay null until the log holds a start event, the context until it holds any
 * event.
 */
export const capabilitiesOf = (log: LogEvent[], now: Date): ThreadCapabilities => ({
  capabilities: log.some(({ kind }) => kind === KIND.started)
    ? {
        commands: [
          { name: 'compact', description: 'Summarise the conversation so far', argument_hint: '[what to keep]' },
          { name: 'review', description: 'Look for mistakes in the changes of this branch' },
          { name: 'replay', description: 'Replay a station’s night', argument_hint: '<station>' },
        ],
        skills: ['replay-a-station', 'write-release-notes', 'certificate-check'],
      }
    : null,
  context: log.length > 0 ? contextOf(log) : null,
  limits: planLimits(now),
});

/**
 * Only an idle session gets prompts. They carry its last sequence number, which ties them to that
 * point of the log.
 */
export function nextPromptsOf({ state, last_seq }: Thread): NextPrompts {
  if (state !== 'idle') return { after_seq: 0, pending: false, prompts: [] };
  return {
    after_seq: last_seq,
    pending: false,
    prompts: [
      { kind: 'check', text: 'Run all tests once more and show me what failed.' },
      { kind: 'next', text: 'Open a pull request for this.', reason: 'The work is committed and not pushed.' },
      { kind: 'explain', text: 'Explain the change in three sentences for the release notes.' },
    ],
  };
}
