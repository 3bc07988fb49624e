import type { LogItem } from '@/core/session/log/log-item';

import type { ConversationRow } from './conversation-row';
import type { FoldedItem } from './fold-tools';
import { conversationRows as fold, endsFolding } from './fold-tools';
import { rowOf } from './row-of';

/**
 * The rows of one growing log. Call it with the successive lists of one `LogItemBuilder`. An item that has not changed
 * keeps its row object, so an event draws only the rows that it has changed.
 */
export class RowCache {
  private last = { items: [] as LogItem[], folded: [] as FoldedItem[], rows: [] as ConversationRow[] };
  /** Null for an item that has no row. */
  private readonly made = new WeakMap<FoldedItem, ConversationRow | null>();

  rows(items: LogItem[]): ConversationRow[] {
    const { last } = this;
    const kept = this.settled(items);
    const folded = fold(items.slice(kept.items), 'show', last.folded.slice(kept.folded));
    const rows = last.rows.slice(0, kept.rows).concat(folded.flatMap((item) => this.rowFor(item) ?? []));
    this.last = { items, folded: last.folded.slice(0, kept.folded).concat(folded), rows };
    return rows;
  }

  /** How many items at the start of the last list are still the same. A log mostly changes near its end. */
  private settled(items: LogItem[]) {
    const { items: before, folded, rows } = this.last;
    let same = 0;
    while (same < items.length && items[same] === before[same]) same++;
    for (let count = same; count > 0; count--) {
      const item = items[count - 1]!;
      const row = endsFolding(item) && this.made.get(item);
      if (row) return { items: count, folded: folded.lastIndexOf(item) + 1, rows: rows.lastIndexOf(row) + 1 };
    }
    return { items: 0, folded: 0, rows: 0 };
  }

  private rowFor(item: FoldedItem) {
    if (!this.made.has(item)) this.made.set(item, rowOf(item) ?? null);
    return this.made.get(item);
  }
}
