import type { Thread } from '@/core/session/thread';

import type { SessionSection } from './home-sections';

/** What the sessions tab draws below its title, one after the other. */
export type HomeItem =
  /** The cards above the sections, and the sessions that need the person. */
  | { kind: 'cards'; key: string }
  | { kind: 'section'; key: string; title: string; count: number; live: boolean }
  | { kind: 'session'; key: string; thread: Thread; first: boolean; last: boolean }
  | { kind: 'empty'; key: string }
  | { kind: 'archived'; key: string }
  | { kind: 'found'; key: string };

interface Home {
  searching: boolean;
  /** The sessions have not come yet. */
  loading: boolean;
  /** With the sessions that need the person: their card draws them. */
  sections: SessionSection[];
}

export function homeItems({ searching, loading, sections }: Home): HomeItem[] {
  if (searching) return [{ kind: 'found', key: 'found' }];
  const items: HomeItem[] = [{ kind: 'cards', key: 'cards' }];
  if (loading) return items;
  for (const { id, title, data } of sections) {
    if (id === 'needs') continue;
    items.push({ kind: 'section', key: id, title, count: data.length, live: id === 'working' });
    data.forEach((thread, place) =>
      items.push({
        kind: 'session',
        key: thread.id,
        thread,
        first: place === 0,
        last: place === data.length - 1,
      }),
    );
  }
  if (sections.length === 0) items.push({ kind: 'empty', key: 'empty' });
  items.push({ kind: 'archived', key: 'archived' });
  return items;
}
