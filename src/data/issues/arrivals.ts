// How the hub is asked for a new issue or comment whose answer was lost.
import type { QueryClient } from '@tanstack/react-query';

import type { Arrival } from '@/core/hub/changes/arrival';
import { knownUntil, lasting, newIn } from '@/core/hub/changes/arrival';
import { api, unwrap } from '@/core/hub/client/api';
import { pathOf } from '@/core/hub/client/path-of';
import { myId } from '@/core/hub/people/use-my-id';
import { queryKeys } from '@/core/hub/query-keys';

import { commentsQuery, fetchIssues, milestonesQuery } from './queries';
import type { Comment, IssueRecord } from './records';

/** An issue or comment that was copied from elsewhere has no author's id. */
const isViewer = (client: QueryClient, id: string | undefined) => id !== undefined && id === myId(client);

/** Without a title, any new issue that the person has made counts. */
export const issueArrival = lasting(
  'issue',
  (client, project: string, title?: string): Arrival<IssueRecord, string> => {
    // The key is only the beginning of the lists' keys, so this gathers the cached lists of the
    // project under whatever filter.
    const lists = client.getQueriesData<IssueRecord[]>({ queryKey: [...queryKeys.issues(project), 'list'] });
    return {
      address: `issues ${project}`,
      // Uses the lists as they were when the arrival was made; what the cache gets later does not
      // count as known.
      known: () => knownUntil(lists.flatMap(([, list]) => list ?? [])),
      async find(since, signal) {
        const { issues } = await fetchIssues(project, { q: title }, { signal });
        // The title has to be equal, whatever else the search by `q` returns. An issue created
        // exactly at `since` is not new.
        return issues.find(
          (one) => isViewer(client, one.created_by) && (title ?? one.title) === one.title && one.created_at > since,
        );
      },
    };
  },
);

export const commentArrival = lasting('comment', (client, issue: string, text: string): Arrival<Comment, string> => {
  // Takes the last match, and only one after `since`, so an older comment of the person with the
  // same text is not mistaken for the lost one. Comments that are not cached count as an empty
  // list.
  const among = (comments: Comment[] = [], since: string) =>
    comments.findLast((one) => isViewer(client, one.author_id) && one.created_at > since && one.body === text);
  return {
    address: `comments ${issue}`,
    known: () => knownUntil(client.getQueryData(commentsQuery(issue).queryKey)),
    // Looks only in the cache, by the same rule that `find` applies to a fresh answer from the
    // hub.
    seen: (since) => among(client.getQueryData(commentsQuery(issue).queryKey), since),
    async find(since, signal) {
      const { comments } = await unwrap(api.GET('/issues/{id}/comments', { ...pathOf(issue), signal }));
      return among(comments, since);
    },
  };
});

/**
 * The test given here compares the name alone, not who made the milestone.
 */
export const milestoneArrival = lasting('milestone', (client, project: string, name: string) =>
  newIn(client, milestonesQuery(project), (milestone) => milestone.name === name),
);
