// Find a new issue and a new comment whose answer was lost.
import type { QueryClient } from '@tanstack/react-query';

import { api, unwrap } from '@/core/hub/client/api';
import { myId } from '@/core/hub/people/use-my-id';
import type { Arrival } from '@/core/hub/post-once';
import { queryKeys } from '@/core/hub/query-keys';

import { commentsQuery, fetchIssues } from './queries';
import type { Comment, IssueRecord, NewIssue } from './records';

const newestOf = (known: { created_at: string }[] | undefined) =>
  known?.reduce((newest, { created_at }) => (created_at > newest ? created_at : newest), '');

/** A copy from elsewhere has no id. */
const isViewer = (client: QueryClient, id: string | undefined) => id !== undefined && id === myId(client);

export function issueArrival(
  client: QueryClient,
  project: string,
  { title }: NewIssue,
): Arrival<IssueRecord, string | undefined> {
  const lists = client.getQueriesData<IssueRecord[]>({ queryKey: [...queryKeys.issues(project), 'list'] });
  const known = lists.flatMap(([, list]) => (list ? [list] : []));
  return {
    place: `issues ${project}`,
    since: known.length > 0 ? newestOf(known.flat()) : undefined,
    find: async (since, signal) =>
      (await fetchIssues(project, { q: title }, signal)).issues.find(
        (one) => isViewer(client, one.created_by) && one.created_at > since && one.title === title,
      ),
  };
}

export const commentArrival = (
  client: QueryClient,
  issue: string,
  text: string,
): Arrival<Comment, string | undefined> => ({
  place: `comments ${issue}`,
  since: newestOf(client.getQueryData(commentsQuery(issue).queryKey)),
  find: async (since, signal) =>
    (await unwrap(api.GET('/issues/{id}/comments', { params: { path: { id: issue } }, signal }))).comments.findLast(
      (one) => isViewer(client, one.author_id) && one.created_at > since && one.body === text,
    ),
});
