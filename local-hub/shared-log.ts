// A session's log as others may read it: what was said, and which tools ran. No inputs, outputs, thoughts or files.
import type { LogEvent } from '@/core/session/log/log-event';
import { KIND, parentOf } from '@/core/session/log/log-event';
import { shownIn } from '@/core/session/log/rewinds';
import type { Thread } from '@/core/session/thread';
import { summarizeTool, TOOL } from '@/core/session/tools/tool-summary';
import { listOf, recordOf, textOf } from '@/lib/wire-data';

import type { Beat } from './turns';

export const sharedLog = (thread: Thread, log: LogEvent[]): LogEvent[] =>
  log.filter(shownIn(log)).flatMap((event) => {
    // An event with a parent is dropped, whatever its kind.
    const shared = !parentOf(event) && sharedBeat(event, thread.work_dir);
    // The shared kind and data replace the event's own, while `seq` and `at` stay, so the numbers
    // can have holes.
    return shared ? { ...event, ...shared } : [];
  });

/**
 * Names what may pass: any other kind falls to the default and is dropped, so a new kind stays
 * private until it gets a case here.
 */
function sharedBeat({ kind, data }: LogEvent, folder: string): Beat | undefined {
  const { text } = data;
  switch (kind) {
    case KIND.message:
      return { kind, data: { text, attachments: listOf(data.attachments).length } };
    case KIND.text:
      return { kind, data: { text } };
    case KIND.toolCall: {
      const tool = textOf(data.tool);
      if (tool === TOOL.todo) return undefined;
      // Of the input, only the target from the tool's summary goes out.
      return { kind: 'tool', data: { tool, label: summarizeTool(tool, recordOf(data.input), folder).target } };
    }
    case KIND.compact:
      return { kind, data: recordOf(data.compact) };
    case KIND.interrupted:
    case KIND.switched:
      return { kind: 'notice', data: { text } };
    default:
      return undefined;
  }
}
