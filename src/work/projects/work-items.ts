// What the Work screen shows, from the projects and their open issues.
import type { Project } from '@/core/hub/projects/records';
import { agoPhrase } from '@/core/hub/time-words';
import type { IssueRecord, IssueState } from '@/data/issues/records';
import { ISSUE_PRIORITIES } from '@/data/issues/words';
import { dotted } from '@/lib/dotted';
import type { CardPlace } from '@/ui/components/lists/card-cell';
import { inCard } from '@/ui/components/lists/card-cell';
import type { IssueItem } from '@/work/issues/issue-items';
import { issueItems } from '@/work/issues/issue-items';

/** How many of the person's own issues are shown at first. */
const FEW = 6;

/**
 * The open issues of each project, in the order of the projects. Undefined for a project whose issues have not arrived.
 */
type IssueLists = readonly (IssueRecord[] | undefined)[];

/** "2 in progress · 1 in review · 3h ago" */
export function activityLine(issues: readonly IssueRecord[], now = Date.now()): string {
  if (issues.length === 0) return 'Nothing open';
  function part(state: IssueState, words: string) {
    const count = issues.filter((issue) => issue.state === state).length;
    return count > 0 && `${count} ${words}`;
  }
  const moving = dotted(part('in_progress', 'in progress'), part('in_review', 'in review'));
  const newest = issues.reduce((latest, { updated_at }) => (updated_at > latest ? updated_at : latest), '');
  return dotted(moving || part('todo', 'to do'), agoPhrase(newest, now));
}

const BUSIEST_FIRST: IssueState[] = ['in_progress', 'in_review', 'todo', 'done', 'cancelled'];

const byUrgency = (a: IssueRecord, b: IssueRecord) =>
  BUSIEST_FIRST.indexOf(a.state) - BUSIEST_FIRST.indexOf(b.state) ||
  ISSUE_PRIORITIES.indexOf(a.priority) - ISSUE_PRIORITIES.indexOf(b.priority) ||
  Date.parse(b.updated_at) - Date.parse(a.updated_at);

export const myIssues = (lists: IssueLists, userId: string | undefined): IssueRecord[] =>
  userId ? lists.flatMap((list = []) => list.filter(({ assignee_id }) => assignee_id === userId)).sort(byUrgency) : [];

export const workSubtitle = (mine: number) =>
  mine === 0 ? 'Projects, issues and pull requests' : `${mine} open ${mine === 1 ? 'issue is' : 'issues are'} yours`;

export interface ProjectItem extends CardPlace {
  kind: 'project';
  key: string;
  project: Project;
  issues: IssueRecord[] | undefined;
}

export type WorkItem =
  | ProjectItem
  | IssueItem
  | ({ kind: 'other'; key: string; project: Project } & CardPlace)
  | { kind: 'no-projects'; key: string }
  | { kind: 'my-issues'; key: string; count: number; foldable: boolean }
  | { kind: 'other-projects'; key: string; count: number };

interface Work {
  /** The projects that the person belongs to, in the order to show. */
  own: Project[];
  lists: IssueLists;
  mine: IssueRecord[];
  expanded: boolean;
  others: Project[];
}

export function workItems({ own, lists, mine, expanded, others }: Work): WorkItem[] {
  const items: WorkItem[] = inCard(
    own.map((project, at) => ({ kind: 'project', key: project.id, project, issues: lists[at] })),
  );
  if (own.length === 0) items.push({ kind: 'no-projects', key: 'no-projects' });
  if (mine.length > 0) {
    items.push(
      { kind: 'my-issues', key: 'my-issues', count: mine.length, foldable: mine.length > FEW },
      ...issueItems(expanded ? mine : mine.slice(0, FEW)),
    );
  }
  if (others.length > 0) {
    items.push(
      { kind: 'other-projects', key: 'other-projects', count: others.length },
      ...inCard(others.map((project) => ({ kind: 'other' as const, key: project.id, project }))),
    );
  }
  return items;
}
