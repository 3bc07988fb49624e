// From what a person has typed and picked to what the hub is sent, and what the issue looks like meanwhile.
import { switched } from '@/lib/toggled';

import type { IssueChange, IssueEdit, IssuePriority, IssueRecord, IssueState, NewIssue } from './records';

export const TITLE_MAX_LENGTH = 200;
export const TITLE_RULE = `A title is 1 to ${TITLE_MAX_LENGTH} characters.`;

export function trimmedWithin(text: string, max: number): string | null {
  const trimmed = text.trim();
  return trimmed !== '' && trimmed.length <= max ? trimmed : null;
}

/** The title to send, or null when it breaks the rule. */
export const cleanTitle = (text: string) => trimmedWithin(text, TITLE_MAX_LENGTH);

export function titleChange(title: string, text: string): IssueChange | null {
  const cleaned = cleanTitle(text);
  return cleaned === null || cleaned === title ? null : { title: cleaned };
}

/** The text is never trimmed, as blanks mean something in markdown. */
export const descriptionChange = (description: string, text: string): IssueChange | null =>
  text === description ? null : { description: text };

/** What the hub is sent: it takes only the whole list of labels. A label that is chosen anew goes to its end. */
export const changesTo = (labelIds: string[], { label, ...changes }: IssueEdit): IssueChange =>
  label ? { ...changes, label_ids: switched(labelIds, label.id, label.on) } : changes;

/** An id after a change: undefined leaves it as it is, and null clears it. */
const changedId = (id: string | undefined, change: string | null | undefined) =>
  change === undefined ? id : (change ?? undefined);

/** The issue as it will be once the hub has taken the change. */
export const withChanges = (issue: IssueRecord, edit: IssueEdit): IssueRecord => ({
  ...issue,
  ...changesTo(issue.label_ids, edit),
  assignee_id: changedId(issue.assignee_id, edit.assignee_id),
  milestone_id: changedId(issue.milestone_id, edit.milestone_id),
});

/** The fields that are picked, not typed. */
export interface IssueFieldValues {
  state: IssueState;
  priority: IssuePriority;
  assigneeId?: string;
  labelIds: string[];
  milestoneId?: string;
}

export const fieldValues = (issue: IssueRecord): IssueFieldValues => ({
  state: issue.state,
  priority: issue.priority,
  assigneeId: issue.assignee_id,
  labelIds: issue.label_ids,
  milestoneId: issue.milestone_id,
});

export const valuesWith = (values: IssueFieldValues, change: IssueEdit): IssueFieldValues => ({
  state: change.state ?? values.state,
  priority: change.priority ?? values.priority,
  assigneeId: changedId(values.assigneeId, change.assignee_id),
  labelIds: changesTo(values.labelIds, change).label_ids ?? values.labelIds,
  milestoneId: changedId(values.milestoneId, change.milestone_id),
});

/** What a new issue is when nothing but its title is given. */
export const PLAIN_ISSUE: IssueChange = {
  description: '',
  priority: 'none',
  assignee_id: null,
  milestone_id: null,
  label_ids: [],
};

export interface NewIssueRequests {
  create: NewIssue;
  /** The hub makes every issue as "todo", so another state is set by a second request. */
  then?: { state: IssueState };
}

/** Nothing but the title is given. */
export const isPlain = (requests: NewIssueRequests | null) =>
  requests !== null && !requests.then && Object.keys(requests.create).length === 1;

/** The requests that make the issue; null while the title breaks the rule. */
export function newIssueRequests(
  form: IssueFieldValues & { title: string; description: string },
): NewIssueRequests | null {
  const { description, state, priority, assigneeId, milestoneId, labelIds } = form;
  const title = cleanTitle(form.title);
  if (title === null) return null;
  const create: NewIssue = {
    title,
    ...(description.trim() !== '' && { description }),
    ...(priority !== 'none' && { priority }),
    ...(assigneeId && { assignee_id: assigneeId }),
    ...(milestoneId && { milestone_id: milestoneId }),
    ...(labelIds.length > 0 && { label_ids: labelIds }),
  };
  return state === 'todo' ? { create } : { create, then: { state } };
}
