import type { LogItem } from '@/core/session/log-item';

import type { ConversationRow } from './conversation-row';
import type { FoldedItem } from './fold-tools';
import { conversationRows as fold } from './fold-tools';
import { rowOf } from './row-of';

/**
 * The rows of one growing log. It is given the successive lists of one `LogItemBuilder`, and gives the very same row
 * for every item that is the same: an event draws only the rows that it touched.
 */
export class RowCache {
  private before: FoldedItem[] = [];
  /** Null for an item that has no row. */
  private readonly made = new WeakMap<FoldedItem, ConversationRow | null>();

  rows(items: LogItem[]): ConversationRow[] {
    this.before = fold(items, 'show', this.before);
    const rows: ConversationRow[] = [];
    for (const item of this.before) {
      let row = this.made.get(item);
      if (row === undefined) {
        row = rowOf(item) ?? null;
        this.made.set(item, row);
      }
      if (row) rows.push(row);
    }
    return rows;
  }
}

/** The rows of items that are looked at once. */
export const conversationRows = (items: LogItem[]) => new RowCache().rows(items);
