import type { Query, QueryClient, QueryKey } from '@tanstack/react-query';

import { inTime } from '@/lib/in-time';

/** Changes within this time become one fetch. */
const MERGE_MS = 200;

/**
 * Gives a function that makes cached data stale, for changes that may come in numbers. Each one would cancel the fetch
 * that is under way and start another, and with steady changes no answer would ever arrive. So the first one counts at
 * once, and what comes before its answer is made up for by one more fetch afterwards.
 */
export function steadyRefresh(client: QueryClient) {
  /** Whether more has changed since the query's fetch began. */
  const refreshing = new Map<Query, boolean>();

  async function refresh(query: Query): Promise<void> {
    if (refreshing.has(query)) {
      refreshing.set(query, true);
      return;
    }
    // A first answer on its way cannot be asked for anew, and may be older than the change.
    refreshing.set(query, query.state.data === undefined && query.state.fetchStatus === 'fetching');
    await Promise.all([
      inTime(client.invalidateQueries({ predicate: (one) => one === query })).catch(() => {}),
      new Promise((resolve) => setTimeout(resolve, MERGE_MS)),
    ]);
    const again = refreshing.get(query);
    refreshing.delete(query);
    if (again) await refresh(query);
  }

  return (queryKey: QueryKey) => {
    for (const query of client.getQueryCache().findAll({ queryKey })) void refresh(query);
  };
}
