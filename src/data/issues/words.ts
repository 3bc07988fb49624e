// What an issue's states and priorities are called. Each table stands in the order of its picker.
import type { IssuePriority, IssueState } from './records';

export const STATE_LABELS: Record<IssueState, string> = {
  todo: 'To do',
  in_progress: 'In progress',
  in_review: 'In review',
  done: 'Done',
  cancelled: 'Cancelled',
};
/** Where the composer suggests issues. */
export const SUGGESTED_STATE_LABELS = { ...STATE_LABELS, todo: 'Todo' };
export const ISSUE_STATES = Object.keys(STATE_LABELS) as IssueState[];

export const OPEN_STATES: IssueState[] = ['todo', 'in_progress', 'in_review'];
export const isOpenState = (state: IssueState) => OPEN_STATES.includes(state);

/** The most pressing first. */
export const PRIORITY_LABELS: Record<IssuePriority, string> = {
  urgent: 'Urgent',
  high: 'High',
  medium: 'Medium',
  low: 'Low',
  none: 'No priority',
};
export const ISSUE_PRIORITIES = Object.keys(PRIORITY_LABELS) as IssuePriority[];
