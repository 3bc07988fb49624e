import type { QueryClient, QueryKey } from '@tanstack/react-query';
import { queryOptions } from '@tanstack/react-query';

import { api, unwrap } from '@/core/hub/client/api';
import { hubListQuery, hubQuery } from '@/core/hub/client/hub-query';
import { pathOf } from '@/core/hub/client/path-of';
import { nullIfMissing } from '@/core/hub/null-if-missing';
import { queryKeys } from '@/core/hub/query-keys';
import { writeCached } from '@/core/hub/reads/write-cached';
import { threadKeys } from '@/core/hub/threads/queries';
import { shareById } from '@/lib/share-by-id';

import type { Comment, IssueFilter, IssueRecord } from './records';

export const issueKeys = {
  /** One of the lists of sessions: what changes in those changes here. */
  threadsOfIssue: (issue: string) => [...threadKeys.lists, 'issue', issue],
  files: (issue: string) => ['issue-files', issue],
  column: (project: string, filter: IssueFilter) => [...queryKeys.issues(project), 'column', filter],
  change: (project: string) => ['issue-change', project],
};

export function fetchIssues(
  project: string,
  { states, priorities, ...rest }: IssueFilter,
  how?: { signal?: AbortSignal },
) {
  const query = { state: states, priority: priorities, ...rest };
  return unwrap(api.GET('/projects/{id}/issues', { params: { path: { id: project }, query }, ...how }));
}

export const issuesQuery = (project: string, filter: IssueFilter) =>
  queryOptions({
    queryKey: queryKeys.issueList(project, filter),
    queryFn: async () => (await fetchIssues(project, filter)).issues,
    structuralSharing: shareById,
  });

export const issueQuery = (project: string, number: number) =>
  hubQuery(
    queryKeys.issue(project, number),
    () => api.GET('/projects/{id}/issues/{number}', { params: { path: { id: project, number } } }),
    { meta: { live: true } },
  );

/** The hub needs only the issue's id. The project says where in the cache the issue lies. */
export const issueByIdQuery = (project: string, id: string) =>
  hubQuery(queryKeys.issueById(project, id), () => api.GET('/issues/{id}', pathOf(id)), { meta: { live: true } });

/** Puts an issue or a milestone, as the hub has just answered it, wherever the cache has it. */
export const showRecord = <Data extends { id: string }>(client: QueryClient, queryKey: QueryKey, record: Data) =>
  writeCached<Data | Data[]>(client, queryKey, (data) => {
    const withIt = (one: Data) => (one.id === record.id ? record : one);
    return Array.isArray(data) ? data.map(withIt) : withIt(data);
  });

/** The issue as a list of the project has it, until it has been read. */
export const listedIssue = (client: QueryClient, project: string, id: string) =>
  client
    .getQueriesData<IssueRecord[]>({ queryKey: issuesQuery(project, {}).queryKey })
    .flatMap(([, issues = []]) => issues.find((issue) => issue.id === id) ?? [])[0];

export const commentsQuery = (issue: string) =>
  hubListQuery(queryKeys.comments(issue), 'comments', () => api.GET('/issues/{id}/comments', pathOf(issue)), {
    meta: { live: true },
  });

/** Shows a comment as soon as the hub has taken it. */
export const showNewComment = (client: QueryClient, issue: string, comment: Comment) =>
  client.setQueryData(commentsQuery(issue).queryKey, (comments) =>
    comments?.some(({ id }) => id === comment.id) ? comments : comments && [...comments, comment],
  );

export const issueFilesQuery = (issue: string) =>
  queryOptions({
    queryKey: issueKeys.files(issue),
    queryFn: async () => (await nullIfMissing(unwrap(api.GET('/issues/{id}/files', pathOf(issue)))))?.files ?? [],
  });

/** The sessions that work on the issue. */
export const issueThreadsQuery = (issue: string) =>
  hubListQuery(issueKeys.threadsOfIssue(issue), 'threads', () =>
    api.GET('/threads', { params: { query: { issue_id: issue } } }),
  );

export const milestonesQuery = (project: string) =>
  hubListQuery(queryKeys.milestoneList(project), 'milestones', () =>
    api.GET('/projects/{id}/milestones', pathOf(project)),
  );

export const milestoneQuery = (project: string, id: string) =>
  hubQuery(queryKeys.milestone(project, id), () => api.GET('/milestones/{id}', pathOf(id)));

export const labelsQuery = (project: string) =>
  hubListQuery(queryKeys.labels(project), 'labels', () => api.GET('/projects/{id}/labels', pathOf(project)));

export const issueActivityKey = (issue: string) => ['issue-activity', issue];

/** The oldest entry first. */
export const issueActivityQuery = (issue: string) =>
  hubListQuery(issueActivityKey(issue), 'activity', () => api.GET('/issues/{id}/activity', pathOf(issue)));
