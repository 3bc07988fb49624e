// The items of a log while its events are read. An item never changes: a change puts a new object in its place. So an
// unchanged item stays the same object, by which screens know what need not re-render, and lists given out
// earlier stay as they were.
import type { Helper, LogItem } from './log-item';

/** The place of an item in its list. */
export class Slot<T extends LogItem = LogItem> {
  constructor(
    public item: T,
    readonly list: ItemList,
    readonly index: number,
    /** The helper's run that this tool call shows. */
    readonly run?: HelperRun,
  ) {}

  change(change: Partial<T>) {
    this.item = { ...this.item, ...change };
    this.list.touch(this);
  }
}

const NONE: LogItem[] = [];

/** The items of a log, or of a helper's run inside it. */
export class ItemList {
  last?: Slot;
  /** The tool calls that show this list. Nothing shows the log itself. */
  protected readonly rows: Slot[] = [];
  private items = NONE;
  /** The places where `items` is out of date, new places in their order. */
  private readonly changed = new Set<Slot>();

  add<T extends LogItem>(item: T, run?: HelperRun): Slot<T> {
    const slot = new Slot(item, this, this.last ? this.last.index + 1 : 0, run);
    this.last = slot;
    run?.rows.push(slot);
    this.touch(slot);
    return slot;
  }

  /** The same list until something in it changes. It takes as long as there are changes, and one copy of the list. */
  read(): LogItem[] {
    if (this.changed.size === 0) return this.items;
    const items = this.items.slice();
    for (const slot of this.changed) items[slot.index] = itemOf(slot);
    this.changed.clear();
    this.items = items;
    return items;
  }

  touch(slot: Slot) {
    if (this.changed.has(slot)) return;
    this.changed.add(slot);
    this.touchRows();
  }

  /** Whether it is part of the run, at any depth. */
  liesIn(run: ItemList, seen = new Set<ItemList>()): boolean {
    if (this === run) return true;
    if (seen.has(this)) return false;
    seen.add(this);
    return this.rows.some(({ list }) => list.liesIn(run, seen));
  }

  /** Whatever shows this list changes with it, up to the log itself. */
  protected touchRows() {
    for (const row of this.rows) row.list.touch(row);
  }
}

/** What a helper wrote and did, and what is known of it. */
export class HelperRun extends ItemList {
  constructor(public helper: Helper) {
    super();
  }

  change(change: Partial<Helper>) {
    this.helper = { ...this.helper, ...change };
    this.touchRows();
  }

  readHelper(): Helper {
    const items = this.read();
    if (items !== this.helper.items) this.helper = { ...this.helper, items };
    return this.helper;
  }
}

/** The item as screens get it: a call that shows a helper takes the helper as it is now. */
function itemOf(slot: Slot): LogItem {
  const { item, run } = slot;
  if (run && item.type === 'tool') slot.item = { ...item, helper: run.readHelper() };
  return slot.item;
}
