/*
 * Flattens the sessions tab into a single list of items, told apart by `kind` and identified by
 * `key`. `homeItems` lays out the tab itself and `foundItems` the results of a search, and both
 * give the same item type.
 */
import type { Read } from '@/ui/components/feedback/query-states';
import { withStates } from '@/ui/components/feedback/query-states';
import type { CardPlace } from '@/ui/components/lists/card-cell';
import { inCard } from '@/ui/components/lists/card-cell';

import type { SessionSection } from './home-sections';
import type { HitGroup } from './search/session-search';
import type { SessionCell } from './session-cells';
import { sessionCells } from './session-cells';

/** What the sessions tab draws below its title, one after the other. */
export type HomeItem =
  | { kind: 'cards'; key: string; loading: boolean }
  | { kind: 'section'; key: string; title: string; count: number; live: boolean }
  | SessionCell
  | { kind: 'day' | 'empty' | 'archived'; key: string }
  | ({ kind: 'found'; key: string; group: HitGroup } & CardPlace);

interface Home {
  /** The sessions have not come yet. */
  loading: boolean;
  /** The hub has no sessions. */
  none: boolean;
  /**
   * The id of a section becomes the key of its heading, so an id may occur only once.
   */
  sections: SessionSection[];
}

export function homeItems({ loading, none, sections }: Home): HomeItem[] {
  const items: HomeItem[] = [{ kind: 'cards', key: 'cards', loading }];
  if (loading) return items;
  // Sessions that need the person come without a heading, above the day. With one waiting and one
  // idle session the order is cards, the waiting one, day, the heading Recent, the idle one,
  // archived.
  const needing = sections.find(({ id }) => id === 'needs')?.data ?? [];
  items.push(...sessionCells(needing, needing.length), { kind: 'day', key: 'day' });
  for (const { id, title, data } of sections) {
    if (id === 'needs') continue;
    items.push({ kind: 'section', key: id, title, count: data.length, live: id === 'working' }, ...sessionCells(data));
  }
  // This does not follow from empty `sections`: when all sessions are snoozed there are no
  // sections either, yet the hub has some.
  if (none) items.push({ kind: 'empty', key: 'empty' });
  items.push({ kind: 'archived', key: 'archived' });
  return items;
}

/**
 * Without any group the heading is left out too. `as const` keeps `kind` a literal, which the
 * union needs.
 */
export const foundItems = (found: Read<HitGroup[]>) =>
  withStates(found, (groups): HomeItem[] =>
    groups.length === 0
      ? []
      : [
          { kind: 'section', key: 'found', title: 'Found', count: groups.length, live: false },
          ...inCard(groups.map((group) => ({ kind: 'found' as const, key: group.thread.id, group }))),
        ],
  );
