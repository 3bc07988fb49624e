// The file that keeps an account's queues: one JSON object from session id to queued messages.
import type { QueuedMessage } from '@/core/session/send-queue';
import { readJsonDocument } from '@/lib/json-document';
import type { WireRecord } from '@/lib/wire-data';
import { isRecord, listOf } from '@/lib/wire-data';
import { deleteDocument, readDocument, writeDocument } from '@/platform/documents';
import { report } from '@/platform/report';

export type Queues = Record<string, QueuedMessage[]>;

/**
 * The file of a time when a phone had only one account. The first account that looks for its own file takes this one
 * over.
 */
const OLD_FILE = 'orvane-queues.json';
const fileOf = (account: string) => `orvane-queues-${account}.json`;

export const phoneQueueFile = {
  read(account: string): Queues {
    takeOverOldFile(account);
    return parseStoredQueues(readJsonDocument(fileOf(account)));
  },
  write: (text: string, account: string) => writeDocument(fileOf(account), text),
};

function takeOverOldFile(account: string) {
  try {
    const old = readDocument(fileOf(account)) === null ? readDocument(OLD_FILE) : null;
    if (old === null) return;
    writeDocument(fileOf(account), old);
    deleteDocument(OLD_FILE);
  } catch (error) {
    // The old file is still there at the next start.
    report(error, 'take over the old queue file');
  }
}

export const isQueued = (item: unknown): item is QueuedMessage =>
  isRecord(item) && typeof item.id === 'string' && typeof item.text === 'string';

export function parseStoredQueues(kept: WireRecord): Queues {
  const queues = Object.entries(kept).map(
    ([session, queue]) => [session, listOf(queue).filter(isQueued).map(afterRestart)] as const,
  );
  return Object.fromEntries(queues.filter(([, queue]) => queue.length > 0));
}

/** What was on its way when the app closed may have arrived. */
export const afterRestart = ({ sending, ...item }: QueuedMessage): QueuedMessage =>
  sending ? { ...item, held: true } : item;

export const serializeQueues = (queues: Queues) =>
  JSON.stringify(Object.fromEntries(Object.entries(queues).filter(([, queue]) => queue.length > 0)));
