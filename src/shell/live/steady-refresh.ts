import type { Query, QueryClient, QueryKey } from '@tanstack/react-query';

import { inTime } from '@/lib/in-time';

/** Changes within this time become one fetch. */
const MERGE_MS = 200;

/**
 * Gives a function that makes cached data stale, for changes that may come in great numbers. If each one cancelled the
 * fetch that is under way and started another, no answer would ever arrive. So the first change fetches at once, and
 * for all that come before its answer there is one more fetch afterwards.
 */
export function steadyRefresh(client: QueryClient) {
  /** Whether more has changed since the query's fetch began. */
  const refreshing = new Map<Query, boolean>();

  async function refresh(query: Query): Promise<void> {
    if (refreshing.has(query)) {
      refreshing.set(query, true);
      return;
    }
    // A first answer that is on its way cannot be asked for again, and may be older than the change.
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
