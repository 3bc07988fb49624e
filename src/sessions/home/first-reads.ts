import type { FetchQueryOptions, QueryClient } from '@tanstack/react-query';

import { connection } from '@/core/hub/client/connection';
import { meQuery, membersQuery } from '@/core/hub/people/queries';
import { preferencesQuery } from '@/core/hub/preferences/queries';
import { projectsQuery } from '@/core/hub/projects/queries';
import { archivedThreadsQuery, machinesQuery, threadsQuery } from '@/core/hub/threads/queries';
import { usageLimitsQuery } from '@/core/hub/usage/queries';
import { COMPANY, myPermissionsQuery } from '@/data/access/queries';
import { inboxQuery } from '@/data/chat/queries';
import { companyPullsQuery } from '@/data/pulls/github/queries';
import { repositoriesQuery } from '@/data/repositories/queries';
import { whatsNewQuery } from '@/data/whats-new/queries';

import { waitReasonQuery } from './cards/use-needs-you';
import { homeRangeQuery } from './cards/your-day';

/** Asks for what the first tab shows while the splash screen is still up, so that the whole tab appears at once. */
export function startFirstReads(client: QueryClient) {
  if (connection().token === null) return;
  const read = (query: unknown) => client.prefetchQuery(query as FetchQueryOptions);
  const threads = threadsQuery();
  void read(threads).then(() => {
    const waiting = client.getQueryData(threads.queryKey)?.filter(({ state }) => state === 'waiting');
    waiting?.map(waitReasonQuery).forEach(read);
  });
  [
    meQuery,
    preferencesQuery,
    projectsQuery,
    machinesQuery,
    whatsNewQuery,
    usageLimitsQuery,
    myPermissionsQuery(COMPANY),
    membersQuery,
    repositoriesQuery(),
    archivedThreadsQuery,
    homeRangeQuery(new Date()),
    inboxQuery(),
    companyPullsQuery('open'),
  ].forEach(read);
}
