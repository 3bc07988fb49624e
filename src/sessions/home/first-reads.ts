import type { FetchQueryOptions, QueryClient } from '@tanstack/react-query';

import { connection } from '@/core/hub/client/connection';
import { meQuery, membersQuery } from '@/core/hub/people/queries';
import { preferencesQuery } from '@/core/hub/preferences/queries';
import { projectsQuery } from '@/core/hub/projects/queries';
import { archivedThreadsQuery, machinesQuery } from '@/core/hub/threads/queries';
import { COMPANY, myPermissionsQuery } from '@/data/access/queries';
import { localToday } from '@/data/calendar/days';
import { inboxQuery } from '@/data/chat/queries';
import { companyPullsQuery } from '@/data/pulls/github/queries';
import { repositoriesQuery } from '@/data/repositories/queries';
import { whatsNewQuery } from '@/data/whats-new/queries';

import { readNeeds } from './cards/use-needs-you';
import { homeRangeQuery } from './cards/your-day';

/** Reads what the first tab shows. */
export async function firstReads(client: QueryClient) {
  if (connection().token === null) return;
  const reads = [
    meQuery,
    preferencesQuery,
    projectsQuery,
    machinesQuery,
    whatsNewQuery,
    myPermissionsQuery(COMPANY),
    membersQuery,
    repositoriesQuery(),
    archivedThreadsQuery,
    homeRangeQuery(localToday()),
    inboxQuery(),
    companyPullsQuery('open'),
  ];
  await Promise.all([readNeeds(client), ...reads.map((read) => client.prefetchQuery(read as FetchQueryOptions))]);
}
