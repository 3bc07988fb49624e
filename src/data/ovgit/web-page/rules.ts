// What OvGit's pages on the web work out beyond the phone's screens.
import type { CompanyRole } from '@/core/hub/people/records';
import { canManageMembers } from '@/data/access/roles';
import { dayOf } from '@/data/calendar/days';
import type { Repository } from '@/data/repositories/records';

import type { TagRecord } from '../records';

/** The two bars beside a branch, in whole per cent of `total`. */
export function aheadBehindShare(ahead: number, behind: number, total: number) {
  const share = (commits: number) => (total > 0 ? Math.min(100, Math.round((commits / total) * 100)) : 0);
  return { ahead: share(ahead), behind: share(behind) };
}

export const mayManageRepository = (
  { project_ids }: Pick<Repository, 'project_ids'>,
  projects: readonly { id: string; member: boolean }[],
  role: CompanyRole,
) => canManageMembers(role) || projects.some(({ id, member }) => member && project_ids.includes(id));

/** "YYYY-MM-DD" on the person's own clock. */
export const localDay = (at: string) => dayOf(new Date(at));

/** The items in their order, cut wherever the day changes. */
export function byDay<Item extends { at: string }>(items: readonly Item[]) {
  const runs: { day: string; items: Item[] }[] = [];
  for (const item of items) {
    const day = localDay(item.at);
    const run = runs.at(-1);
    if (run?.day === day) run.items.push(item);
    else runs.push({ day, items: [item] });
  }
  return runs;
}

/** By the time of their tags. A release whose tag is gone goes by the time when it was published. */
export function releasesNewestFirst<Release extends { tag: string; published_at: string }>(
  releases: readonly Release[],
  tags: readonly Pick<TagRecord, 'name' | 'at'>[],
): Release[] {
  const tagged = new Map(tags.map(({ name, at }) => [name, at]));
  const timeOf = ({ tag, published_at }: Release) => Date.parse(tagged.get(tag) ?? published_at);
  return [...releases].sort((a, b) => timeOf(b) - timeOf(a));
}
