// A change that shows in every cached list at once, as a card that is dragged over a board must. No screen does that.
import type { QueryKey } from '@tanstack/react-query';

import { useOwnMutation } from '@/core/hub/changes/own-mutation';
import { refreshKeys } from '@/core/hub/changes/use-change';
import { api, unwrap } from '@/core/hub/client/api';
import { pathOf } from '@/core/hub/client/path-of';
import { queryKeys } from '@/core/hub/query-keys';
import { withChanges } from '@/data/issues/issue-edits';
import { issueKeys } from '@/data/issues/queries';
import type { IssueChange, IssueFilter, IssueRecord } from '@/data/issues/records';

type Position = IssueChange['position'];

export const changedIssue = (issue: IssueRecord, { position: _, ...changes }: IssueChange) =>
  withChanges(issue, changes);

/** Who opened the issue is left to the hub. */
export function matchesFilter(issue: IssueRecord, filter: IssueFilter): boolean {
  const { states, priorities, assignee_id, milestone_id, label_id, repository_id, q } = filter;
  return (
    (!states || states.includes(issue.state)) &&
    (!priorities || priorities.includes(issue.priority)) &&
    (!assignee_id || issue.assignee_id === assignee_id) &&
    (!milestone_id || issue.milestone_id === milestone_id) &&
    (!label_id || issue.label_ids.includes(label_id)) &&
    (!repository_id || issue.repository_ids.includes(repository_id)) &&
    (!q || [issue.title, issue.ref].some((text) => text.toLowerCase().includes(q.toLowerCase())))
  );
}

/** The list with the changed issue. Without a position its rank says where it goes. */
export function placeIssue(
  list: IssueRecord[],
  filter: IssueFilter,
  issue: IssueRecord,
  place?: Position,
): IssueRecord[] {
  const others = list.filter(({ id }) => id !== issue.id);
  if (!matchesFilter(issue, filter)) return others;
  if (filter.sort !== 'manual') return list.map((one) => (one.id === issue.id ? issue : one));
  return others.toSpliced(placeAmong(others, issue, place), 0, issue);
}

function placeAmong(others: IssueRecord[], { rank }: IssueRecord, place: Position): number {
  if (place && !place.after_id && !place.before_id) return 0;
  const after = others.findIndex(({ id }) => id === place?.after_id);
  if (after >= 0) return after + 1;
  const before = others.findIndex(({ id }) => id === place?.before_id);
  if (before >= 0) return before;
  const next = others.findIndex((other) => other.rank > rank);
  return next >= 0 ? next : others.length;
}

/** What lies in the cache under a project's issues: a list, a column, or one issue. */
type Cached = IssueRecord[] | { issues: IssueRecord[] } | IssueRecord;

function rewritten(cached: Cached, key: QueryKey, issue: IssueRecord, place: Position): Cached {
  const placed = (list: IssueRecord[]) => placeIssue(list, key[3] ?? {}, issue, place);
  if (Array.isArray(cached)) return placed(cached);
  if ('issues' in cached) return { ...cached, issues: placed(cached.issues) };
  return cached.id === issue.id ? issue : cached;
}

export function useIssueChange(project: string) {
  const mutationKey = issueKeys.change(project);
  const queryKey = queryKeys.issues(project);
  return useOwnMutation({
    mutationKey,
    mutationFn: ({ issue, changes }: { issue: IssueRecord; changes: IssueChange }) =>
      unwrap(api.PATCH('/issues/{id}', { ...pathOf(issue.id), body: changes })),
    async onMutate({ issue, changes }, { client }) {
      await client.cancelQueries({ queryKey });
      const before = client.getQueriesData<Cached>({ queryKey });
      const changed = changedIssue(issue, changes);
      for (const [key, cached] of before)
        client.setQueryData(key, cached && rewritten(cached, key, changed, changes.position));
      return before;
    },
    onError: (_error, _call, before, { client }) =>
      before?.forEach(([key, cached]) => client.setQueryData(key, cached)),
    // The last one to end reads again: an earlier answer would take back those still on their way.
    onSettled: (_answer, _error, _call, _before, { client }) =>
      client.isMutating({ mutationKey }) === 1 && refreshKeys(client, [queryKey, queryKeys.milestones(project)]),
  });
}
