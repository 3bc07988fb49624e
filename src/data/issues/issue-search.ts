// What a person has chosen for a list of issues, and how the hub is asked for it.
import type { IssueFilter, IssuePriority, IssueState } from './records';
import { OPEN_STATES } from './words';

export type IssueSort = NonNullable<IssueFilter['sort']>;
export type StateTab = 'open' | 'done' | 'cancelled' | 'all';

/** A default is left out, so that equal lists share one place in the cache. */
export interface IssueSearch {
  state?: StateTab;
  priority?: IssuePriority;
  sort?: IssueSort;
  q?: string;
  // The fields below hold ids.
  assignee?: string;
  milestone?: string;
  label?: string;
  repository?: string;
  /** The agent that opened the issue. */
  agent?: string;
}

export const SORT_LABELS: Record<IssueSort, string> = {
  newest: 'Newest',
  priority: 'Priority',
  updated: 'Recently changed',
  manual: 'Board order',
};
export const ISSUE_SORTS = Object.keys(SORT_LABELS) as IssueSort[];
export const DEFAULT_SORT: IssueSort = 'newest';

export const STATE_TAB_LABELS: Record<StateTab, string> = {
  open: 'Open',
  done: 'Done',
  cancelled: 'Cancelled',
  all: 'All',
};
export const STATE_TABS = Object.keys(STATE_TAB_LABELS) as StateTab[];
export const DEFAULT_STATE_TAB: StateTab = 'open';

const TAB_STATES: Record<StateTab, IssueState[] | undefined> = {
  open: OPEN_STATES,
  done: ['done'],
  cancelled: ['cancelled'],
  all: undefined,
};

/** The fields that leave issues out, beside the tab and the search text. */
export const FILTER_FIELDS = ['priority', 'assignee', 'milestone', 'label', 'repository', 'agent'] as const;
export type FilterField = (typeof FILTER_FIELDS)[number];

export const filterFromSearch = (search: IssueSearch): IssueFilter => ({
  states: TAB_STATES[search.state ?? DEFAULT_STATE_TAB],
  priorities: search.priority && [search.priority],
  sort: search.sort,
  assignee_id: search.assignee,
  milestone_id: search.milestone,
  label_id: search.label,
  repository_id: search.repository,
  by_agent_id: search.agent,
  q: search.q,
});

export const isNarrowed = (search: IssueSearch) => Boolean(search.q) || FILTER_FIELDS.some((field) => search[field]);
