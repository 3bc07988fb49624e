// What is still being written is the last item of the list. The row that it turns into takes over its key, and the next
// tail gets a new one. With one key for all tails the list, which holds the reader's place by key, would follow the
// tail down past the words that are being read.
import type { ReactElement } from 'react';

export interface ConversationTail<Row> {
  /** The view reads its text by itself, so that a new word draws nothing else. */
  view: ReactElement;
  /** Whether a new row shows what the tail has shown until then. */
  becomes: (row: Row) => boolean;
}

interface TailItem {
  kind: typeof TAIL;
  key: string;
  view: ReactElement;
}

export interface ListedRows<Row> {
  rows: readonly Row[];
  tail: ConversationTail<Row> | undefined;
  items: readonly (Row | TailItem)[];
  /** The keys that rows have taken over from tails, by the rows' own keys. */
  takenKeys: ReadonlyMap<string, string>;
}

const TAIL = 'conversation-tail';

export const isTail = (item: { kind: string }): item is TailItem => item.kind === TAIL;

const tailKey = (takenKeys: ReadonlyMap<string, string>) => `${TAIL}-${takenKeys.size}`;

export function listRows<Row extends { key: string; kind: string }>(
  rows: readonly Row[],
  tail: ConversationTail<Row> | undefined,
  before?: ListedRows<Row>,
): ListedRows<Row> {
  const takenKeys = before ? handOver(before, rows) : new Map<string, string>();
  if (!tail) return { rows, tail, items: rows, takenKeys };
  const key = tailKey(takenKeys);
  const last = before?.items.at(-1);
  const same = last && isTail(last) && last.key === key && last.view === tail.view;
  return { rows, tail, items: [...rows, same ? last : { kind: TAIL, key, view: tail.view }], takenKeys };
}

function handOver<Row extends { key: string }>({ rows: old, tail, takenKeys }: ListedRows<Row>, rows: readonly Row[]) {
  if (!tail) return takenKeys;
  const newest = old.at(-1)?.key;
  const end = rows.findLastIndex(({ key }) => key === newest);
  // If the newest row is gone, as after a rewind, nothing has been added after it.
  if (newest !== undefined && end < 0) return takenKeys;
  const heir = rows.slice(end + 1).find((row) => tail.becomes(row) && !takenKeys.has(row.key));
  return heir ? new Map(takenKeys).set(heir.key, tailKey(takenKeys)) : takenKeys;
}
