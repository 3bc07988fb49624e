// The one cache of hub data, made once when the app starts.
import type { QueryKey, QueryMeta } from '@tanstack/react-query';
import { notifyManager, QueryClient } from '@tanstack/react-query';

import { lookForPosts } from '@/core/hub/changes/posts';
import { isRefusal } from '@/core/hub/client/api-error';
import { queryKeys } from '@/core/hub/query-keys';
import { followQueues, keepQueues } from '@/core/hub/queue/kept-queues';
import { keepFailuresTold, retryPassingFailures } from '@/core/hub/reads/failed-reads';
import { readBy, readInTurn } from '@/core/hub/reads/read-order';
import { readWhileLost } from '@/core/hub/reads/read-while-lost';
import { followShownPlace, leavePlace } from '@/core/hub/shown-place';
import { DAY_MS } from '@/lib/durations';

const FRESH_FOR_MS = 30_000;
const MOST_RETRIES = 2;

/**
 * The same client as one screen uses it, over the same cache. It marks what the screen reads, so that the reads of the screen
 * in front go first.
 */
export class ScreenClient extends QueryClient {
  private readonly mark: QueryMeta;

  constructor(
    private readonly app: QueryClient,
    isInFront: () => boolean,
  ) {
    super({
      queryCache: app.getQueryCache(),
      mutationCache: app.getMutationCache(),
      defaultOptions: app.getDefaultOptions(),
    });
    this.mark = readBy(isInFront);
  }

  override getQueryDefaults(key: QueryKey) {
    return this.app.getQueryDefaults(key);
  }

  override defaultQueryOptions(options: any): any {
    if (options._defaulted) return options;
    const { meta, ...all } = super.defaultQueryOptions(options);
    return { ...all, meta: meta ? { ...meta, ...this.mark } : this.mark };
  }
}

export function createQueryClient(): QueryClient {
  const client = new QueryClient({
    defaultOptions: {
      queries: {
        staleTime: FRESH_FOR_MS,
        // A covered screen does not listen to its data, and should still have it when the person comes back.
        gcTime: DAY_MS,
        retry: shouldRetry,
        // A call without a network fails at once and says so, instead of waiting for one.
        networkMode: 'always',
        persister: readInTurn,
        // Whoever comes back, or gets a network again, needs a new live socket too. Once it is open, all is read, and not
        // twice.
        refetchOnReconnect: false,
        refetchOnWindowFocus: false,
      },
      mutations: { networkMode: 'always' },
    },
  });
  client.setQueryDefaults(queryKeys.unsent, { gcTime: Infinity });
  followShownPlace(client);
  keepQueues(client);
  keepFailuresTold(client);
  retryPassingFailures(client);
  readWhileLost(client);
  lookForPosts(client);
  return client;
}

export function shouldRetry(retries: number, error: unknown): boolean {
  return !isRefusal(error) && retries < MOST_RETRIES;
}

/** Everything but the hub's own facts goes when the person signs out. */
export function clearSessionData(client: QueryClient) {
  leave(client);
  client.removeQueries({ predicate: (query) => query.queryKey[0] !== queryKeys.meta[0] });
}

/** Changes that are still on their way go on, but nothing in the new place shows them. */
function leave(client: QueryClient) {
  leavePlace();
  client.getMutationCache().clear();
}

/**
 * Empties the cache for another account or company. Queries that a screen shows are emptied and read again. If they
 * were removed, the screen would keep the old answer, and no change would reach it.
 */
export function startAfresh(client: QueryClient) {
  leave(client);
  const queries = client.getQueryCache().getAll();
  notifyManager.batch(() => queries.forEach((query) => query.reset()));
  client.removeQueries({ predicate: (query) => query.getObserversCount() === 0 });
  followQueues(client);
  // By then the screens have let go of what only the old place had, such as the conversations of its projects.
  setTimeout(() => void client.refetchQueries({ type: 'active' }, { cancelRefetch: false }));
}
