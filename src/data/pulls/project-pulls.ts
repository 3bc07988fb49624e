// The pull requests of a project in one list: those that the hub keeps and those on GitHub.
import type { CompanyPull } from './github/records';
import type { PullLook } from './looks';
import { githubLook, orvaneLook } from './looks';
import type { OrvanePull } from './orvane/records';

export interface PullListRow {
  kind: 'orvane' | 'github';
  id: string;
  /** "!12" or "#34". */
  ref: string;
  title: string;
  look: PullLook;
  /** The pull request's branch, and the branch that it goes into. */
  head: string;
  base: string;
  /** The repository, on GitHub with its owner; may be empty for one that the hub keeps. */
  where: string;
  /** When the author is a member of the company. */
  authorId?: string;
  /** On GitHub. */
  authorLogin?: string;
  updatedAt: string;
}

const orvaneRow = (pull: OrvanePull): PullListRow => ({
  kind: 'orvane',
  id: pull.id,
  ref: `!${pull.number}`,
  title: pull.title,
  look: orvaneLook(pull),
  head: pull.head,
  base: pull.base,
  where: pull.repo,
  authorId: pull.author_id,
  updatedAt: pull.updated_at,
});

function githubRow(row: CompanyPull): PullListRow {
  const { pull_request: pull, full_name } = row;
  return {
    kind: 'github',
    id: pull.id,
    ref: `#${pull.number}`,
    title: pull.title,
    look: githubLook(row),
    head: pull.head_ref,
    base: pull.base_ref,
    where: full_name,
    authorId: pull.author_id,
    authorLogin: pull.author_login,
    updatedAt: pull.updated_at,
  };
}

/** The open ones, or those that are merged and closed; the newest change first. */
export function projectPulls(
  orvane: OrvanePull[],
  github: CompanyPull[],
  repositoryIds: ReadonlySet<string>,
  list: 'open' | 'done',
): PullListRow[] {
  const inList = ({ state }: { state: string }) => (state === 'open') === (list === 'open');
  const rows = [
    ...orvane.filter(inList).map(orvaneRow),
    ...github
      .filter(({ repository_id, pull_request }) => repositoryIds.has(repository_id) && inList(pull_request))
      .map(githubRow),
  ];
  return rows.sort((a, b) => Date.parse(b.updatedAt) - Date.parse(a.updatedAt));
}
