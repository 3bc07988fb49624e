// Which repositories the list of OvGit shows, and in what order.
import type { Repository } from '@/data/repositories/records';

import type { OvGitHomeItem } from './records';

/**
 * The one source of the filters: the type below is drawn from it, so a new entry does not compile
 * until it has a label and a rule in `KEEPS`.
 */
export const OVGIT_FILTERS = ['all', 'starred', 'orvane', 'github', 'pulls'] as const;

export type OvGitFilter = (typeof OVGIT_FILTERS)[number];

export const OVGIT_FILTER_LABELS: Record<OvGitFilter, string> = {
  all: 'All',
  starred: 'Starred',
  orvane: 'In Orvane',
  github: 'From GitHub',
  pulls: 'Open pull requests',
};

/** The repository itself lies on the hub, not a copy of it. */
export const lives = ({ state }: Pick<Repository, 'state'>) => state === 'hosted' || state === 'moved';

/**
 * No repository is under both `orvane` and `github`: one that has moved may keep its `github`
 * data, but `lives` claims it. The other filters cut across these two.
 */
const KEEPS: Record<OvGitFilter, (item: OvGitHomeItem) => boolean> = {
  all: () => true,
  starred: ({ starred }) => starred,
  orvane: ({ repository }) => lives(repository),
  github: ({ repository }) => !!repository.github && !lives(repository),
  pulls: ({ open_pulls }) => open_pulls > 0,
};

/**
 * An empty text falls through like a missing one, so a repository without pushes is placed by its
 * last sync, then by its creation.
 */
export const lastActivity = ({ last_push_at, repository }: OvGitHomeItem) =>
  last_push_at || repository.synced_at || repository.created_at;

const namesOf = ({ name, source_url, github, moved_from }: Repository) => [
  name,
  source_url,
  github?.full_name ?? '',
  moved_from ?? '',
];

/** Starred ones first, then the last active. */
export function homeRepositories(
  items: readonly OvGitHomeItem[],
  { filter = 'all', q = '' }: { filter?: OvGitFilter; q?: string } = {},
): OvGitHomeItem[] {
  // With nothing typed this is an empty text, which every name includes, so the search keeps all.
  const wanted = q.trim().toLowerCase();
  // Filtering makes a new array, so the sort leaves the caller's items in their order.
  return items
    .filter(KEEPS[filter])
    .filter(({ repository }) => namesOf(repository).some((name) => name.toLowerCase().includes(wanted)))
    .sort((a, b) => Number(b.starred) - Number(a.starred) || Date.parse(lastActivity(b)) - Date.parse(lastActivity(a)));
}

/**
 * Counts go by filter alone, not by the search text, and one repository can count under several
 * filters.
 */
export const filterCounts = (items: readonly OvGitHomeItem[]) =>
  Object.fromEntries(OVGIT_FILTERS.map((filter) => [filter, items.filter(KEEPS[filter]).length])) as Record<
    OvGitFilter,
    number
  >;
