import { newIn } from '@/core/hub/changes/arrival';
import { useChange } from '@/core/hub/changes/use-change';
import { api } from '@/core/hub/client/api';
import { pathOf } from '@/core/hub/client/path-of';
import { queryKeys } from '@/core/hub/query-keys';

import { commentArrival, issueArrival } from './arrivals';
import { issueActivityKey, milestonesQuery, showNewComment } from './queries';
import type { IssueChange, MilestoneChange, NewIssue, NewMilestone } from './records';

/** The lists that go stale with an issue. Milestones are among them, as they count their issues. */
const issueListKeys = (project: string) => [queryKeys.issues(project), queryKeys.milestones(project)];

export const useCreateIssue = (project: string) =>
  useChange({
    send: (body: NewIssue) => api.POST('/projects/{id}/issues', { ...pathOf(project), body }),
    arrival: (client, { title }) => issueArrival(client, project, title),
    failure: 'Not filed',
    refresh: issueListKeys(project),
    wait: false,
  });

export const useUpdateIssue = (project: string) =>
  useChange({
    send: ({ id, changes }: { id: string; changes: IssueChange }) =>
      api.PATCH('/issues/{id}', { ...pathOf(id), body: changes }),
    refresh: ({ id }) => [...issueListKeys(project), issueActivityKey(id)],
  });

export const useCreateComment = (issue: string) =>
  useChange({
    send: (text: string) => api.POST('/issues/{id}/comments', { ...pathOf(issue), body: { body: text } }),
    arrival: (client, text) => commentArrival(client, issue, text),
    failure: 'Comment not posted',
    onSuccess: (comment, _text, client) => showNewComment(client, issue, comment),
    refresh: [queryKeys.comments(issue)],
    wait: false,
  });

export const useCreateMilestone = (project: string) =>
  useChange({
    send: (body: NewMilestone) => api.POST('/projects/{id}/milestones', { ...pathOf(project), body }),
    arrival: (client, { name }) => newIn(client, milestonesQuery(project), (milestone) => milestone.name === name),
    refresh: [queryKeys.milestones(project)],
  });

export const useUpdateMilestone = (project: string) =>
  useChange({
    send: ({ id, changes }: { id: string; changes: MilestoneChange }) =>
      api.PATCH('/milestones/{id}', { ...pathOf(id), body: changes }),
    refresh: [queryKeys.milestones(project)],
  });
