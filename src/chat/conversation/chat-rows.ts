// The rows of a conversation or a thread: messages in groups, the days between them, and where the unread ones begin.
import { replaceEqualDeep } from '@tanstack/react-query';

import { continuesGroup, dayStartLabel } from '@/data/chat/message-groups';
import type { ChatMessage } from '@/data/chat/records';

export type ChatRow =
  | { kind: 'message'; key: string; message: ChatMessage; continued: boolean }
  | { kind: 'day'; key: string; label: string }
  | { kind: 'unread'; key: string; count: number };

interface RowOptions {
  now?: number;
  /** The message above which the line stands, and the count that the line shows. */
  firstUnreadId?: string | null;
  unread?: number;
}

/** A list draws only rows whose objects are new, so the row object of a message is kept while it says the same. */
const lastRows = new WeakMap<ChatMessage, ChatRow[]>();

/** Oldest first, as the messages are. */
export function chatRows(messages: ChatMessage[], { now, firstUnreadId, unread = 0 }: RowOptions = {}): ChatRow[] {
  return messages.flatMap((message, at) => {
    const rows: ChatRow[] = [];
    const label = dayStartLabel(messages, at, now);
    if (label) rows.push({ kind: 'day', key: `day-${message.id}`, label });
    if (message.id === firstUnreadId) rows.push({ kind: 'unread', key: 'unread', count: unread });
    const continued = rows.length === 0 && continuesGroup(messages[at - 1], message);
    rows.push({ kind: 'message', key: message.id, message, continued });

    const kept = replaceEqualDeep(lastRows.get(message), rows);
    lastRows.set(message, kept);
    return kept;
  });
}

/**
 * The first message that counts as unread, or null. As on the hub, the viewer's own messages and deleted ones don't
 * count.
 */
export function firstUnreadId(messages: ChatMessage[], unread: number, viewerId: string): string | null {
  if (unread <= 0) return null;
  const [first] = messages.filter(({ author_id, deleted }) => author_id !== viewerId && !deleted).slice(-unread);
  return (first ?? messages[0])?.id ?? null;
}
