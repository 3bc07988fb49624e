// What others may read of a session that was shared with them. The hub has left out inputs, outputs and files.
import type { LogEvent } from '@/core/session/log/log-event';
import { counted } from '@/lib/counted';
import { formatTokens } from '@/lib/token-words';
import { numberOf, textOf } from '@/lib/wire-data';

export type SharedItem = { key: string } & (
  | { kind: 'person'; text: string; attachments: number }
  | { kind: 'agent' | 'notice'; text: string }
  | { kind: 'tool'; tool: string; label: string }
);

export const sharedItems = (events: LogEvent[]) => events.flatMap((event) => sharedItem(event) ?? []);

function sharedItem({ seq, kind, data }: LogEvent): SharedItem | undefined {
  const key = String(seq);
  const text = textOf(data.text);
  switch (kind) {
    case 'message':
      return { key, kind: 'person', text, attachments: numberOf(data.attachments) };
    case 'text':
      return { key, kind: 'agent', text };
    case 'tool':
      return { key, kind: 'tool', tool: textOf(data.tool), label: textOf(data.label) };
    case 'compact': {
      const before = numberOf(data.pre_tokens);
      const tokens = before > 0 ? `: ${formatTokens(before)} → ${formatTokens(numberOf(data.post_tokens))} tokens` : '';
      return { key, kind: 'notice', text: `Conversation compacted${tokens}` };
    }
    case 'notice':
      return { key, kind: 'notice', text };
    default:
      return undefined;
  }
}

export const attachmentsLine = (count: number) => `${counted(count, 'attachment')}, not shared`;

const VERBS: [verb: string, tools: string[]][] = [
  ['Read', ['Read']],
  ['Edited', ['Edit', 'MultiEdit', 'NotebookEdit']],
  ['Wrote', ['Write']],
  ['Ran', ['Bash', 'BashOutput', 'KillShell', 'Monitor']],
  ['Asked a helper', ['Task', 'Agent']],
];

export const toolVerb = (tool: string) => VERBS.find(([, tools]) => tools.includes(tool))?.[0] ?? 'Used';
