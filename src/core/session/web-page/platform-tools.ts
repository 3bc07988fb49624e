import type { LogItem } from '@/core/session/log/log-item';
import { rowOf } from '@/core/session/tools/platform-tools';

const TYPED_ID_MIN = 6;

/** The few words for the platform tool that runs now, if one does. */
export function workingLabel(items: LogItem[]): string | undefined {
  const last = items.findLast((item) => item.type === 'tool');
  return last && !last.result ? rowOf(last.tool)?.chip : undefined;
}

const plainId = (id: string) => id.toLowerCase().replaceAll('-', '');

/** Whether someone who typed the end of a session's id means this session. */
export function matchesSession(id: string, typed: string): boolean {
  const end = plainId(typed.trim());
  return end.length >= TYPED_ID_MIN && plainId(id).endsWith(end);
}
