// The sections of the sessions tab, and the words under its title.
import type { splitThreads } from '@/core/session/session-lists';
import type { Thread } from '@/core/session/thread';
import { dotted } from '@/lib/dotted';
import { LIVE_STATES } from '@/ui/components/marks/state-colours';

export const SECTION_TITLES = {
  needs: 'Needs you',
  working: 'Working',
  pinned: 'Pinned',
  recent: 'Recent',
  settled: 'Settled',
} as const;

type SectionId = keyof typeof SECTION_TITLES;

export interface SessionSection {
  id: SectionId;
  title: string;
  data: Thread[];
}

const NONE: ReadonlySet<string> = new Set();

const isAtWork = ({ state }: Thread) => LIVE_STATES.has(state);

/**
 * `limited` holds the sessions that a plan limit holds back, whatever their state. A session that has stopped can be
 * put away as settled.
 */
export const needsYou = ({ id, state, settled_at }: Thread, limited = NONE) =>
  state === 'waiting' || (!settled_at && (state === 'failed' || limited.has(id)));

/** A session that needs the person stands in that section only. Sections without sessions are left out. */
export function sessionSections(
  { pinned, active, settled }: ReturnType<typeof splitThreads>,
  limited = NONE,
): SessionSection[] {
  const needs = (thread: Thread) => needsYou(thread, limited);
  const calm = (threads: Thread[]) => threads.filter((thread) => !needs(thread));
  const sections: Record<SectionId, Thread[]> = {
    needs: [...pinned, ...active, ...settled].filter(needs).sort(byNeed),
    working: calm(active).filter(isAtWork),
    pinned: calm(pinned),
    recent: calm(active).filter((thread) => !isAtWork(thread)),
    settled: calm(settled),
  };
  return Object.entries(sections)
    .filter(([, data]) => data.length > 0)
    .map(([id, data]) => ({ id: id as SectionId, title: SECTION_TITLES[id as SectionId], data }));
}

const NEED_RANK: Partial<Record<Thread['state'], number>> = { waiting: 0, failed: 1 };
const needRank = ({ state }: Thread) => NEED_RANK[state] ?? 2;

/** The session that has waited longest comes first. */
const byNeed = (a: Thread, b: Thread) =>
  needRank(a) - needRank(b) || Number(a.updated_at > b.updated_at) - Number(a.updated_at < b.updated_at);

/** "1 needs you · 2 working" */
export function homeSubtitle(sections: SessionSection[]): string {
  const needing = sections.find(({ id }) => id === 'needs')?.data.length ?? 0;
  const working = sections.flatMap(({ data }) => data.filter(isAtWork)).length;
  const words = [
    needing > 0 && `${needing} ${needing === 1 ? 'needs' : 'need'} you`,
    working > 0 && `${working} working`,
  ];
  return dotted(...words) || 'All quiet';
}
