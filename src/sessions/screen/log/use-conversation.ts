import type { QueryClient } from '@tanstack/react-query';
import { useQuery, useQueryClient } from '@tanstack/react-query';

import { cachedLog, threadLogQuery } from '@/core/hub/threads/log';
import type { LogEvent } from '@/core/session/log/log-event';
import type { PermissionItem } from '@/core/session/log/log-item';
import { LogItemBuilder, openQuestions } from '@/core/session/log/log-item-builder';
import type { ConversationRow } from '@/sessions/rows/conversation-row';
import { newestAsk, newestOwnSeq } from '@/sessions/rows/conversation-row';
import { RowCache } from '@/sessions/rows/row-cache';

export interface Conversation {
  rows: ConversationRow[];
  /** The oldest question that waits for an answer. */
  question: PermissionItem | undefined;
  /** The key of the newest card that asks to allow something. */
  ask: string | undefined;
  /** The number of the person's last message. */
  forkSeq: number | undefined;
}

/**
 * For the same events it gives the same conversation. When events are added, rows that have not changed stay the same
 * objects.
 */
class ConversationReader {
  private readonly builder = new LogItemBuilder();
  private readonly cache = new RowCache();
  private last?: { events: LogEvent[]; conversation: Conversation };

  read(events: LogEvent[]): Conversation {
    if (this.last?.events !== events) {
      const items = this.builder.update(events);
      const rows = this.cache.rows(items);
      const question = openQuestions(items)[0];
      this.last = { events, conversation: { rows, question, ask: newestAsk(rows), forkSeq: newestOwnSeq(rows) } };
    }
    return this.last.conversation;
  }
}

/** A reader lives as long as its log is in the cache: a long session opens again without being read again. */
const readers = new WeakMap<object, ConversationReader>();

function readerOf(client: QueryClient, id: string) {
  const log = cachedLog(client, id) ?? {};
  const reader = readers.get(log) ?? new ConversationReader();
  readers.set(log, reader);
  return reader;
}

/**
 * `select` says which part of the conversation is needed. The view re-renders only when that part changes, as most
 * events change only the rows.
 */
export function useConversation<Part>(id: string, select: (conversation: Conversation) => Part) {
  const client = useQueryClient();
  const { data, error } = useQuery({
    ...threadLogQuery(client, id),
    select: ({ events }) => select(readerOf(client, id).read(events)),
  });
  return { data, error };
}
