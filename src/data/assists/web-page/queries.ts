/*
 * Reads how an issue was drafted as one cached query per issue id, whose answer does not go stale
 * by age.
 */
import { queryOptions } from '@tanstack/react-query';

import { api, unwrap } from '@/core/hub/client/api';
import { pathOf } from '@/core/hub/client/path-of';
import { nullIfMissing } from '@/core/hub/null-if-missing';
import { assistKeys } from '../queries';

/**
 * Declaration merging adds this call to the shared HubCalls; its answer stays unknown.
 */
declare module '@/core/hub/calls' {
  interface HubCalls {
    'GET /issues/{id}/drafted-with': { answer: unknown };
  }
}

/** null for an issue that was written without the assistant. */
export const draftedWithQuery = (issueId: string) =>
  queryOptions({
    queryKey: assistKeys.draftedWith(issueId),
    queryFn: () => nullIfMissing(unwrap(api.GET('/issues/{id}/drafted-with', pathOf(issueId)))),
    staleTime: Infinity,
  });
