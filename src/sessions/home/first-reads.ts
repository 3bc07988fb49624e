/*
 * Puts the answers into the query cache ahead of time, so that components using the same queries
 * find them there. The returned promise fulfils once every read has ended, whether it worked or
 * failed.
 */
import type { FetchQueryOptions, QueryClient } from '@tanstack/react-query';

import { connection } from '@/core/hub/client/connection';
import { meQuery } from '@/core/hub/people/queries';
import { preferencesQuery } from '@/core/hub/preferences/queries';
import { projectsQuery } from '@/core/hub/projects/queries';
import { machinesQuery } from '@/core/hub/threads/queries';
import { localToday } from '@/data/calendar/days';
import { inboxQuery } from '@/data/chat/queries';
import { companyPullsQuery } from '@/data/pulls/github/queries';
import { whatsNewQuery } from '@/data/whats-new/queries';

import { readNeeds } from './cards/use-needs-you';
import { homeRangeQuery } from './cards/your-day';

/** Reads what the first tab waits for, and then what its rows say. A phone asks for a few at a time. */
export async function firstReads(client: QueryClient) {
  // Without a token no read is started at all.
  if (connection().token === null) return;
  const reads = [
    meQuery,
    preferencesQuery,
    whatsNewQuery,
    homeRangeQuery(localToday()),
    inboxQuery(),
    companyPullsQuery('open'),
    projectsQuery,
    machinesQuery,
  ];
  // The needs start first and the others follow in the order of `reads`. `allSettled` keeps one
  // failed read from rejecting the whole.
  await Promise.allSettled([
    readNeeds(client),
    ...reads.map((read) => client.prefetchQuery(read as FetchQueryOptions)),
  ]);
}
