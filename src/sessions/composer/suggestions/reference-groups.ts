// The pull requests that "#" offers, and the issues that "!" offers. The exact number comes first, then numbers that
// begin with it, then titles with the words. Within each of these the open ones come first.
import type { IssueRecord } from '@/data/issues/records';
import { SUGGESTED_STATE_LABELS } from '@/data/issues/words';
import type { CompanyPull, GitHubPull } from '@/data/pulls/github/records';
import { known } from '@/lib/known';

import type { SuggestionGroup, SuggestionItem } from './suggestion';
import { firstOfEach, holdsWords, PER_GROUP, ranked, withRows } from './suggestion';

export const GROUP_ORVANE = 'Orvane';
export const GROUP_GITHUB = 'GitHub';

const LONGEST_TITLE = 80;
const DIGITS = /^\d+$/;

export interface PullEntry extends Pick<GitHubPull, 'id' | 'number' | 'title' | 'url' | 'state' | 'draft' | 'merged'> {
  repo: string;
  branch: string;
  /** The pull request belongs to a session. */
  orvane: boolean;
}

export interface IssueEntry extends Pick<IssueRecord, 'id' | 'ref' | 'title' | 'state'> {
  github?: { number: number; url: string; state: string };
}

/**
 * `orvane` is handed in, because the caller knows which list the record came from.
 */
export function pullEntry({ pull_request, repository_name }: CompanyPull, orvane: boolean): PullEntry {
  const { id, number, title, url, state, draft, merged, head_ref } = pull_request;
  return { id, number, title, url, state, draft, merged, repo: repository_name, branch: head_ref, orvane };
}

/**
 * The order matters: GitHub also reports a merged pull request as closed, so `merged` is asked
 * first. A draft is named so only while it is not closed.
 */
export const pullState = ({ merged, state, draft }: PullEntry) =>
  merged ? 'Merged' : state === 'closed' ? 'Closed' : draft ? 'Draft' : 'Open';

/**
 * Lower is better and undefined leaves the entry out. The tiers are two apart, so the penalty of 1
 * for one that is not open never lifts or drops it into another tier: for "12", an open 123 gets 2
 * and a closed 123 gets 3.
 */
export function pullScore(query: string, { state, number, title, repo, branch }: PullEntry): number | undefined {
  const penalty = state === 'open' ? 0 : 1;
  if (query === '') return penalty;
  if (DIGITS.test(query)) return nameScore(query, String(number), title, penalty);
  if (holdsWords(title, query)) return 2 + penalty;
  return holdsWords(`${repo} ${branch}`, query) ? 4 + penalty : undefined;
}

export function issueScore(query: string, { state, github, ref, title }: IssueEntry): number | undefined {
  // For a mirrored issue the state on GitHub decides, even when its own state says otherwise.
  const closed = github ? github.state === 'closed' : state === 'done' || state === 'cancelled';
  const penalty = closed ? 1 : 0;
  if (query === '') return penalty;
  if (!DIGITS.test(query)) return nameScore(query.toLowerCase(), ref.toLowerCase(), title, penalty);
  // Digits are compared with the GitHub number of a mirrored issue, otherwise with the digits that
  // end the ref. With "12", WEB-12 is exact, but not when it mirrors number 40. A ref without such
  // digits can still match by its title.
  return nameScore(query, github ? String(github.number) : (/\d+$/.exec(ref)?.[0] ?? ''), title, penalty);
}

function nameScore(query: string, name: string, title: string, penalty: number) {
  // No penalty here: an exact name comes first even when it is closed.
  if (name === query) return 0;
  if (name.startsWith(query)) return 2 + penalty;
  return holdsWords(title, query) ? 4 + penalty : undefined;
}

export const pullGroups = (query: string, pulls: PullEntry[]) =>
  referenceGroups(query, pulls, { score: pullScore, row: pullRow, isOurs: ({ orvane }) => orvane });

export const issueGroups = (query: string, issues: IssueEntry[]) =>
  referenceGroups(query, issues, { score: issueScore, row: issueRow, isOurs: ({ github }) => !github });

interface ReferenceKind<Entry> {
  score: (query: string, entry: Entry) => number | undefined;
  row: (entry: Entry) => SuggestionItem;
  isOurs: (entry: Entry) => boolean;
}

function referenceGroups<Entry extends { id: string }>(
  query: string,
  entries: Entry[],
  { score, row, isOurs }: ReferenceKind<Entry>,
): SuggestionGroup[] {
  // Of entries with one id the first is kept, so the order in which callers join their lists
  // decides which group it lands in.
  const found = ranked(
    firstOfEach(entries, ({ id }) => id),
    (entry) => score(query, entry),
  );
  // Each side is filtered before it is cut, so a full group takes no places from the other. An
  // open entry also has rank 0 for an empty query, which is why `exact` asks for a query too.
  const rows = (ours: boolean) =>
    found
      .filter(({ entry }) => isOurs(entry) === ours)
      .slice(0, PER_GROUP)
      .map(({ entry, rank }) => ({ ...row(entry), prose: true, exact: query !== '' && rank === 0 }));
  return withRows([
    { label: GROUP_ORVANE, items: rows(true) },
    { label: GROUP_GITHUB, items: rows(false) },
  ]);
}

const pullRow = (pull: PullEntry): SuggestionItem => ({
  key: `pull:${pull.id}`,
  icon: 'pullRequest',
  label: `#${pull.number} ${pull.title}`,
  pill: pullState(pull),
  detail: pull.branch ? `${pull.repo} · ${pull.branch}` : pull.repo,
  insert: `PR #${pull.number} (${pull.url}) `,
});

function issueRow({ id, ref, title, state, github }: IssueEntry): SuggestionItem {
  const line = title.replace(/\s+/g, ' ').trim();
  // The ellipsis counts towards the limit: 81 characters become 79 and the ellipsis, while 80 stay
  // whole.
  const short = line.length > LONGEST_TITLE ? `${line.slice(0, LONGEST_TITLE - 1)}…` : line;
  return {
    key: `issue:${id}`,
    icon: 'issues',
    label: `${ref} ${title}`,
    pill: github ? (github.state === 'closed' ? 'Closed' : 'Open') : known(SUGGESTED_STATE_LABELS, state, state),
    insert: `issue ${ref} «${short}» ${github ? `(${github.url}) ` : ''}`,
  };
}
