import type { FetchQueryOptions, QueryClient } from '@tanstack/react-query';

import { connection } from '@/core/hub/client/connection';
import { meQuery, membersQuery } from '@/core/hub/people/queries';
import { preferencesQuery } from '@/core/hub/preferences/queries';
import { projectsQuery } from '@/core/hub/projects/queries';
import { archivedThreadsQuery, machinesQuery, threadsQuery } from '@/core/hub/threads/queries';
import { COMPANY, myPermissionsQuery } from '@/data/access/queries';
import { repositoriesQuery } from '@/data/repositories/queries';
import { whatsNewQuery } from '@/data/whats-new/queries';

/** Asks for what the first tab shows while the splash screen is still up, so that the whole tab appears at once. */
export function startFirstReads(client: QueryClient) {
  if (connection().token === null) return;
  const reads = [
    threadsQuery(),
    meQuery,
    preferencesQuery,
    projectsQuery,
    machinesQuery,
    whatsNewQuery,
    myPermissionsQuery(COMPANY),
    membersQuery,
    repositoriesQuery(),
    archivedThreadsQuery,
  ];
  for (const read of reads) void client.prefetchQuery(read as FetchQueryOptions);
}
