/*
 * Reads one issue assist, or the list of recent ones. The single assist sets its own pace: after a
 * read, `pollInterval` looks at the record and gives an interval while the assistant is awaited,
 * otherwise false, which ends the polling.
 */
import { queryOptions } from '@tanstack/react-query';

import { api, unwrap } from '@/core/hub/client/api';
import { hubListQuery } from '@/core/hub/client/hub-query';
import { pathOf } from '@/core/hub/client/path-of';

import { hasStopped, pollInterval } from './polling';
import type { IssueAssistRecord } from './records';

export const assistKeys = {
  one: (id: string) => ['issue-assist', id],
  allRecent: ['issue-assists'],
  // Without a project the key ends in "all". Either way it starts with `allRecent`, which
  // therefore covers both.
  recent: (projectId?: string) => ['issue-assists', projectId ?? 'all'],
  draftedWith: (issueId: string) => ['issue-drafted-with', issueId],
} as const;

/** When its session has failed, the record may still say that the assistant works. */
const withoutIdleWork = (assist: IssueAssistRecord) => (hasStopped(assist) ? { ...assist, working: false } : assist);

export const issueAssistQuery = (id: string) =>
  queryOptions({
    queryKey: assistKeys.one(id),
    queryFn: () => unwrap(api.GET('/issue-assists/{id}', pathOf(id))),
    select: withoutIdleWork,
    // `state.data` is the record as fetched, before `select` has corrected `working`, so
    // `pollInterval` has to check for a stopped session itself.
    refetchInterval: ({ state }) => pollInterval(state.data),
    refetchIntervalInBackground: true,
  });

export const recentIssueAssistsQuery = (projectId?: string) =>
  hubListQuery(assistKeys.recent(projectId), 'assists', () =>
    api.GET('/issue-assists', { params: { query: { project_id: projectId } } }),
  );
