import type { SessionSection } from './home-sections';
import type { SessionCell } from './session-cells';
import { sessionCells } from './session-cells';

/** What the sessions tab draws below its title, one after the other. */
export type HomeItem =
  | { kind: 'cards'; key: string; loading: boolean }
  | { kind: 'section'; key: string; title: string; count: number; live: boolean }
  | SessionCell
  | { kind: 'day' | 'empty' | 'archived' | 'found'; key: string };

interface Home {
  searching: boolean;
  /** The sessions have not come yet. */
  loading: boolean;
  /** The hub has no sessions. */
  none: boolean;
  sections: SessionSection[];
}

export function homeItems({ searching, loading, none, sections }: Home): HomeItem[] {
  if (searching) return [{ kind: 'found', key: 'found' }];
  const items: HomeItem[] = [{ kind: 'cards', key: 'cards', loading }];
  if (loading) return items;
  const needing = sections.find(({ id }) => id === 'needs')?.data ?? [];
  items.push(...sessionCells(needing, needing.length), { kind: 'day', key: 'day' });
  for (const { id, title, data } of sections) {
    if (id === 'needs') continue;
    items.push({ kind: 'section', key: id, title, count: data.length, live: id === 'working' }, ...sessionCells(data));
  }
  if (none) items.push({ kind: 'empty', key: 'empty' });
  items.push({ kind: 'archived', key: 'archived' });
  return items;
}
