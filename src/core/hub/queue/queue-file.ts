// The file that keeps an account's queues: one JSON object from session id to queued messages.
import type { QueuedMessage } from '@/core/session/send-queue';
import { isRecord, listOf } from '@/lib/wire-data';
import { deleteDocument, readDocument, writeDocument } from '@/platform/documents';

export type Queues = Record<string, QueuedMessage[]>;

/** From before there were several accounts on a phone. The first account that looks for its own takes it over. */
const OLD_FILE = 'orvane-queues.json';
const fileOf = (account: string) => `orvane-queues-${account}.json`;

export const phoneQueueFile = {
  read(account: string): string | null {
    const text = readDocument(fileOf(account));
    if (text !== null) return text;
    const old = readDocument(OLD_FILE);
    if (old === null) return null;
    writeDocument(fileOf(account), old);
    deleteDocument(OLD_FILE);
    return old;
  },
  write: (text: string, account: string) => writeDocument(fileOf(account), text),
};

export const isQueued = (item: unknown): item is QueuedMessage =>
  isRecord(item) && typeof item.id === 'string' && typeof item.text === 'string';

export function parseStoredQueues(text: string | null): Queues {
  const queues = Object.entries(parsed(text)).map(
    ([session, queue]) => [session, listOf(queue).filter(isQueued).map(afterRestart)] as const,
  );
  return Object.fromEntries(queues.filter(([, queue]) => queue.length > 0));
}

function parsed(text: string | null): object {
  try {
    const queues: unknown = JSON.parse(text ?? '');
    return isRecord(queues) ? queues : {};
  } catch {
    return {};
  }
}

/** What was on its way when the app closed may have arrived. */
export const afterRestart = ({ sending, ...item }: QueuedMessage): QueuedMessage =>
  sending ? { ...item, held: true } : item;

export const serializeQueues = (queues: Queues) =>
  JSON.stringify(Object.fromEntries(Object.entries(queues).filter(([, queue]) => queue.length > 0)));
