import type { ToolItem } from '@/core/session/log/log-item';
import type { EditLine } from '@/core/session/tools/tool-summary';
import { INLINE_DIFF_LINES, summarizeTool } from '@/core/session/tools/tool-summary';
import { capitalised } from '@/lib/capitalised';
import type { IconName } from '@/ui/components/marks/icon-paths';

/** The most characters of an output that are shown. */
export const OUTPUT_MAX = 6000;

/** What commands write to colour their output, and to move a terminal's cursor. */
const TERMINAL_CODES = /\u001b\[[\d;?]*[a-z]?/gi;
/** What a line has written over: all states of a progress bar but the last. */
const WRITTEN_OVER = /(?<=^|\n)[^\n]*\r(?=[^\r\n])/g;

/** One tool call in full. */
interface ToolCallDetail {
  icon: IconName;
  title: string;
  command?: string;
  /** The first lines of an edit, and how many follow. */
  edit?: { lines: EditLine[]; more: number };
  /** The input as JSON, for tools that have no better form. */
  args?: string;
  output: string;
  /** There is more output than is shown. */
  cut: boolean;
  state: 'running' | 'ok' | 'failed';
}

export function toolDetail({ tool, input, result }: ToolItem, workDir = ''): ToolCallDetail {
  const { icon, ask, verb, target, command, edit, args } = summarizeTool(tool, input, workDir);
  const output = result?.output.replace(TERMINAL_CODES, '').replace(WRITTEN_OVER, '') ?? '';
  const lines = edit?.lines ?? [];
  return {
    icon: icon as IconName,
    title: [result ? verb : capitalised(ask) || verb, target].filter(Boolean).join(' '),
    command,
    ...(lines.length > 0 && {
      edit: { lines: lines.slice(0, INLINE_DIFF_LINES), more: Math.max(lines.length - INLINE_DIFF_LINES, 0) },
    }),
    args,
    output: output.slice(0, OUTPUT_MAX),
    cut: output.length > OUTPUT_MAX || result?.cut === true,
    state: !result ? 'running' : result.ok ? 'ok' : 'failed',
  };
}
