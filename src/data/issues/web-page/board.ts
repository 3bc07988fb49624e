// The web client's board of issues, and its lists as they stand in an address. No screen of the app has either.
import { queryOptions } from '@tanstack/react-query';

import type { IssueSearch } from '@/data/issues/issue-search';
import { DEFAULT_SORT, DEFAULT_STATE_TAB, filterFromSearch, ISSUE_SORTS, STATE_TABS } from '@/data/issues/issue-search';
import { isOpenMilestone } from '@/data/issues/milestones';
import { fetchIssues, issueKeys } from '@/data/issues/queries';
import type { IssueFilter, IssueRecord, IssueState, MilestoneRecord } from '@/data/issues/records';
import type { TrackerKind } from '@/data/issues/tracker-words';
import { wordsOf } from '@/data/issues/tracker-words';
import { ISSUE_PRIORITIES } from '@/data/issues/words';
import { textOf } from '@/lib/wire-data';

/**
 * The columns from left to right. An issue that is cancelled belongs to none of them, so its state
 * stands apart below.
 */
export const BOARD_STATES: IssueState[] = ['todo', 'in_progress', 'in_review', 'done'];
export const CANCELLED_STATE: IssueState = 'cancelled';

export const READ_ONLY_REASON =
  "A read-only copy of a GitHub issue: it changes on GitHub. Move the repository's issues to Orvane to plan it here.";

export function trackerReadOnlyReason(kind: TrackerKind) {
  const { label, group } = wordsOf(kind);
  return `A read-only copy of a ${label} issue: it changes in ${label}. Move its ${group}'s issues to Orvane to plan it here.`;
}

/**
 * It doesn't look at `read_only`: an issue without a tracker gets the words about GitHub, even one
 * that was made here. Ask only for an issue that is read-only.
 */
export const readOnlyReason = ({ tracker }: Pick<IssueRecord, 'tracker'>) =>
  tracker ? trackerReadOnlyReason(tracker.kind) : READ_ONLY_REASON;

/** Leaves out what is unknown, empty or the default. */
export function parseIssueSearch(params: Record<string, unknown>): IssueSearch {
  const text = (name: string) => textOf(params[name]) || undefined;
  // Each choice is searched for in its own list, so a value of another type or an unknown word
  // ends as undefined. The keys themselves stay in the object. A `q` of spaces is trimmed to
  // nothing and dropped too.
  return {
    state: STATE_TABS.find((tab) => tab === params.state && tab !== DEFAULT_STATE_TAB),
    priority: ISSUE_PRIORITIES.find((priority) => priority === params.priority),
    sort: ISSUE_SORTS.find((sort) => sort === params.sort && sort !== DEFAULT_SORT),
    q: text('q')?.trim() || undefined,
    assignee: text('assignee'),
    milestone: text('milestone'),
    label: text('label'),
    repository: text('repository'),
    agent: text('agent'),
  };
}

/** A board has a column for each state, and an order of its own. */
export function boardFilterFromSearch(search: IssueSearch): IssueFilter {
  // The two underscored names are taken out only to keep them off `filter`.
  const { states: _states, sort: _sort, ...filter } = filterFromSearch(search);
  return filter;
}

/**
 * What is cached is the whole answer with its `issues`, not a bare list. `rewritten` in the module
 * of issue changes tells the two forms apart, and takes the filter from the key to judge whether a
 * changed issue still belongs there.
 */
export const issueColumnQuery = (project: string, filter: IssueFilter) =>
  queryOptions({ queryKey: issueKeys.column(project, filter), queryFn: () => fetchIssues(project, filter) });

/**
 * Two passes keep the given order within each group: closed A, open B, closed C, open D become B,
 * D, A, C. The list passed in is not altered.
 */
export const openFirst = (milestones: MilestoneRecord[]) => [
  ...milestones.filter(isOpenMilestone),
  ...milestones.filter((milestone) => !isOpenMilestone(milestone)),
];
