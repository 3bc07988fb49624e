/*
 * Reads the history of one issue from the hub and caches the bare list of entries under a key of
 * its own.
 */
import { queryOptions } from '@tanstack/react-query';

import { api, unwrap } from '@/core/hub/client/api';
import { pathOf } from '@/data/path-of';

export const issueActivityKey = (issue: string) => ['issue-activity', issue];

/** The oldest entry first. */
export const issueActivityQuery = (issue: string) =>
  queryOptions({
    queryKey: issueActivityKey(issue),
    queryFn: async () => (await unwrap(api.GET('/issues/{id}/activity', pathOf(issue)))).activity,
  });
