// The one cache of hub data, made once when the app starts.
import { QueryClient } from '@tanstack/react-query';

import { ApiError } from '@/core/hub/client/api-error';
import { queryKeys } from '@/core/hub/query-keys';
import { keepQueues } from '@/core/hub/queue/kept-queues';

const FRESH_FOR_MS = 30_000;
const MOST_RETRIES = 2;

export function createQueryClient(): QueryClient {
  const client = new QueryClient({
    defaultOptions: {
      // "always": a call without a network fails at once and says so, instead of waiting for one.
      queries: { staleTime: FRESH_FOR_MS, retry: shouldRetry, networkMode: 'always' },
      mutations: { networkMode: 'always' },
    },
  });
  client.setQueryDefaults(queryKeys.unsent, { gcTime: Infinity });
  // A session's log is long and only ever replaced as a whole: comparing it piece by piece would cost more than it saves.
  client.setQueryDefaults(['thread-log'], { structuralSharing: false });
  keepQueues(client);
  return client;
}

export function shouldRetry(retries: number, error: unknown): boolean {
  const refused = error instanceof ApiError && error.status >= 400 && error.status < 500;
  return !refused && retries < MOST_RETRIES;
}

/** Everything but the hub's own facts goes when the person signs out. */
export function clearSessionData(client: QueryClient) {
  client.removeQueries({ predicate: (query) => query.queryKey[0] !== queryKeys.meta[0] });
}

/** Removes everything, for another account or company. Screens that stay open forget what they show and ask again. */
export function startAfresh(client: QueryClient) {
  const queries = client.getQueryCache().getAll();
  client.getQueryCache().clear();
  // An observer goes on showing its query until it is told to look the query up again.
  for (const query of queries.filter(({ observers }) => observers.length > 0)) {
    query.reset();
    for (const observer of [...query.observers]) observer.setOptions(observer.options);
  }
}
