// Choosing GitHub repositories for a project to follow, and moving their issues here. No screen of the app does that.
import { timeAgo } from '@/core/hub/time-words';
import type { Repository } from '@/data/repositories/records';
import { byLocale } from '@/lib/by-locale';

export const ADD_FROM_GITHUB = 'add=github';
/**
 * The query is appended as it stands, so ADD_FROM_GITHUB has to stay a ready key=value pair.
 */
export const codeAddFromGitHub = (projectKey: string) => `/p/${projectKey}/code?${ADD_FROM_GITHUB}`;

export const PICKER_TEXT = {
  mine: 'Yours',
  mineHint: 'Repositories of your own GitHub account.',
  showMine: 'Show yours too',
  notHere: 'Is one missing?',
  empty: 'No repositories',
  emptyHint: 'Orvane sees only those that were chosen on GitHub.',
  chooseOnGitHub: 'Choose on GitHub',
  pasteLabel: 'Repository address',
  pasteHint: 'https://github.com/owner/name, or owner/name',
  pasteButton: 'Find it',
  followedElsewhere: 'Followed in another project',
  inThisProject: 'In this project',
} as const;

/** How much of a followed repository is copied. */
export const COPY_MODES = [
  { id: 'branches', label: 'Branches and tags', hint: 'Smaller and faster.' },
  { id: 'everything', label: 'Everything', hint: "Also every pull request's commits. Slow for busy repositories." },
] as const;
/**
 * Derived from the table, so a mode added there widens the type, and DEFAULT_COPY_MODE has to be
 * one of its ids.
 */
export type CopyMode = (typeof COPY_MODES)[number]['id'];
export const DEFAULT_COPY_MODE: CopyMode = 'branches';

const repositoryCount = (count: number) => (count === 1 ? '1 repository' : `${count} repositories`);

export const followLabel = (count: number) => (count === 0 ? 'Follow' : `Follow ${repositoryCount(count)}`);
/**
 * Only the Follow wording drops a count of 0; while adding, it reads "Add 0 repositories".
 */
export const addLabel = (count: number, adding: boolean) =>
  adding ? `Add ${repositoryCount(count)}` : followLabel(count);

/** A repository on GitHub, as the picker lists it. */
export interface OfferedRepository {
  id: number;
  full_name: string;
  /** Of the person's own account. */
  mine?: boolean;
  /** The hub's copy, when the company follows the repository already. */
  followed_repository_id?: string;
}

/** What the company follows already is only linked to the project. */
export function chosenSplit(chosen: number[], repositories: OfferedRepository[], copy_mode: CopyMode) {
  // An id that is not in the list has no copy here, so it ends up among those to follow.
  const copyOf = (id: number) => repositories.find((one) => one.id === id)?.followed_repository_id;
  const github_ids = chosen.filter((id) => !copyOf(id));
  // With 2 copied as "tides" and 3 not copied, choosing [2, 3] links "tides" and follows 3. The
  // empty array makes flatMap drop an id without a copy.
  return {
    link: chosen.flatMap((id) => copyOf(id) || []),
    follow: github_ids.length > 0 ? { github_ids, copy_mode } : undefined,
  };
}

/** The company's come before the person's own. */
export function matchRepositories(repositories: OfferedRepository[], query: string) {
  // A blank query becomes '', which every name includes, so the whole list stays.
  const wanted = query.trim().toLowerCase();
  // filter makes a new array, so the sort leaves the caller's order alone. A missing mine counts
  // as 0 and true as 1, and names decide only between equals.
  return repositories
    .filter(({ full_name }) => full_name.toLowerCase().includes(wanted))
    .sort((a, b) => Number(!!a.mine) - Number(!!b.mine) || byLocale(a.full_name, b.full_name));
}

export interface SyncState {
  state: 'syncing' | 'attention' | 'current';
  label: string;
  detail?: string;
}

/**
 * The order of the checks ranks the states: a running copy hides an error, and an error hides the
 * time of the last check.
 */
export function syncState({
  github,
  copy_state,
  sync_error,
}: Pick<Repository, 'github' | 'copy_state' | 'sync_error'>): SyncState | undefined {
  if (!github) return undefined;
  const syncing: SyncState = { state: 'syncing', label: 'Syncing' };
  if (copy_state === 'copying') return syncing;
  // A failed copy shows sync_error, or github.error when that is empty. A copy that did not fail
  // shows github.error, even if the record still has a sync_error.
  if (copy_state === 'failed' || github.error) {
    return {
      state: 'attention',
      label: 'Needs attention',
      detail: (copy_state === 'failed' && sync_error) || github.error,
    };
  }
  // Without checked_at there is no time to name, so a copy without errors still counts as syncing.
  return github.checked_at ? { state: 'current', label: `Up to date as of ${timeAgo(github.checked_at)}` } : syncing;
}

/**
 * True only in the project that the repository's issues are imported into, and only until they
 * have moved. A missing issues_moved counts as not moved.
 */
export const canMoveIssues = (
  { github }: { github?: { issues_moved?: boolean; import_project_id?: string } },
  projectId: string,
) => github !== undefined && !github.issues_moved && github.import_project_id === projectId;

export const moveIssuesQuestion = (name: string) =>
  `Move the issues of ${name} to Orvane? They stop following GitHub; its pull requests go on following. This cannot be undone.`;

export const githubAuthor = (login: string) => `${login} (GitHub)`;
