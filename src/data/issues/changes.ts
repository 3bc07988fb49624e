/*
 * Holds the hooks that write issues, comments and milestones to the hub. In each, `send` makes the
 * request, `arrival` tells how to recognise the result if the answer is lost, `onSuccess` puts the
 * answer into the cache and `refresh` names the lists to read again. Updates of an issue also
 * share a mutation key, by which `useWithUpdates` shows them while they are pending.
 */
import { useMutationState } from '@tanstack/react-query';

import { nowHas } from '@/core/hub/changes/arrival';
import { useChange } from '@/core/hub/changes/use-change';
import { api, unwrap } from '@/core/hub/client/api';
import { inOwnLine } from '@/core/hub/client/in-order';
import { pathOf } from '@/core/hub/client/path-of';
import { queryKeys } from '@/core/hub/query-keys';

import { commentArrival, issueArrival, milestoneArrival } from './arrivals';
import { changesTo, withChanges } from './issue-edits';
import { issueActivityKey, issueByIdQuery, milestoneQuery, showNewComment, showRecord } from './queries';
import type { IssueEdit, IssueRecord, MilestoneChange, MilestoneRecord, NewIssue, NewMilestone } from './records';

/** The lists that go stale with an issue. Milestones are among them, as they count their issues. */
const issueListKeys = (project: string) => [queryKeys.issues(project), queryKeys.milestones(project)];

export const useCreateIssue = (project: string) =>
  useChange({
    send: (body: NewIssue) => api.POST('/projects/{id}/issues', { ...pathOf(project), body }),
    arrival: (client, { title }) => issueArrival(client, project, title),
    failure: 'Not filed',
    // Caches the new issue under its own id, so that its screen has a record before any list is
    // read again.
    onSuccess: (issue, _body, client) => client.setQueryData(issueByIdQuery(project, issue.id).queryKey, issue),
    refresh: issueListKeys(project),
    wait: false,
  });

interface Update<Data, Changes> {
  id: string;
  changes: Changes;
  /** Gets what the hub has by now. If it throws, nothing is sent. */
  check?: (now: Data) => void;
}

/**
 * Has to be the same for the hook that sends and the one that looks for pending updates.
 */
const ISSUE_UPDATE = ['issue-update'];

/** The issue with the changes that are on their way to the hub. */
export const useWithUpdates = (issue: IssueRecord) =>
  useMutationState({
    filters: { mutationKey: ISSUE_UPDATE, status: 'pending' },
    // The cast relies on this key being used only for updates of issues. The reduce below lays the
    // pending ones over the issue one after the other and skips those for other issues.
    select: ({ state }) => state.variables as Update<IssueRecord, IssueEdit>,
  }).reduce((shown, { id, changes }) => (id === issue.id ? withChanges(shown, changes) : shown), issue);

export const useUpdateIssue = (project: string) =>
  useChange({
    key: ISSUE_UPDATE,
    send: ({ id, changes, check }: Update<IssueRecord, IssueEdit>) =>
      // What is read first has to have the change before this one.
      inOwnLine(`issue ${id}`, async () => {
        // Reads the issue first only if there is a `check` to run or a label to set. An edit of
        // the state alone goes out as a single PATCH.
        const now = (check ?? changes.label) && (await unwrap(api.GET('/issues/{id}', pathOf(id))));
        if (now) check?.(now);
        // A label is added to or taken from the labels just read, not those on screen: if somebody
        // added one meanwhile, it stays. Without a read the empty list stands in, as no label is
        // being set then.
        return api.PATCH('/issues/{id}', { ...pathOf(id), body: changesTo(now?.label_ids ?? [], changes) });
      }),
    // What the issue should have is worked out from the record's own labels, since a label edit
    // names one label and not the whole list.
    arrival: (client, { id, changes }) =>
      nowHas(client, issueByIdQuery(project, id), ({ label_ids }) => changesTo(label_ids, changes)),
    onSuccess: (issue, _update, client) => showRecord(client, queryKeys.issues(project), issue),
    // A function, because the history to read again depends on which issue was changed.
    refresh: ({ id }) => [...issueListKeys(project), issueActivityKey(id)],
  });

export const useCreateComment = (issue: string) =>
  useChange({
    send: (text: string) => api.POST('/issues/{id}/comments', { ...pathOf(issue), body: { body: text } }),
    arrival: (client, text) => commentArrival(client, issue, text),
    failure: 'Comment not posted',
    // Shows the comment from the answer at once, as the change does not wait for the list to be
    // read again.
    onSuccess: (comment, _text, client) => showNewComment(client, issue, comment),
    refresh: [queryKeys.comments(issue)],
    wait: false,
  });

export const useCreateMilestone = (project: string) =>
  useChange({
    send: (body: NewMilestone) => api.POST('/projects/{id}/milestones', { ...pathOf(project), body }),
    arrival: (client, { name }) => milestoneArrival(client, project, name),
    refresh: [queryKeys.milestones(project)],
  });

export const useUpdateMilestone = (project: string) =>
  useChange({
    async send({ id, changes, check }: Update<MilestoneRecord, MilestoneChange>) {
      // Without a `check` the optional call skips its argument too, so the milestone is not read.
      // With one, the PATCH waits until it has passed.
      check?.(await unwrap(api.GET('/milestones/{id}', pathOf(id))));
      return api.PATCH('/milestones/{id}', { ...pathOf(id), body: changes });
    },
    // The changes are complete values here, so they are compared as they are, without the record.
    arrival: (client, { id, changes }) => nowHas(client, milestoneQuery(project, id), () => changes),
    onSuccess: (milestone, _update, client) => showRecord(client, queryKeys.milestones(project), milestone),
    refresh: [queryKeys.milestones(project)],
  });
