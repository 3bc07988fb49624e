// Reads again what has changed on the hub, for changes that may come in great numbers. If each one cancelled the fetch that is
// under way and started another, no answer would ever arrive. So the first change fetches at once, and for all that come
// before its answer, or shortly after it, there is one more fetch.
import type { DefaultError, FetchQueryOptions, Query, QueryClient, QueryKey } from '@tanstack/react-query';
import { focusManager } from '@tanstack/react-query';

import { waitsForTurn } from '@/core/hub/reads/read-order';

const REST_MS = 200;

/** Whether more has changed since the query's fetch began. */
const refreshing = new WeakMap<object, boolean>();

async function readAgain(query: Query<any, any, any, any>, fetch: () => Promise<unknown>): Promise<void> {
  if (refreshing.has(query)) return void refreshing.set(query, true);
  // An answer that is on its way may be older than the change, and another one is needed soon.
  const isOlder = query.state.fetchStatus === 'fetching' && !waitsForTurn(query);
  refreshing.set(query, isOlder);
  query.invalidate();
  await fetch();
  const rest = isOlder ? REST_MS : (query.meta?.rest ?? REST_MS);
  setTimeout(() => {
    const again = refreshing.get(query);
    refreshing.delete(query);
    // Before its first answer a query does not say yet that it is static.
    if (again && !query.isStatic()) void readAgain(query, fetch);
  }, rest);
}

const isLive = ({ meta }: Query) => Number(meta?.live ?? false);

/**
 * Gives a function that makes the data under a key stale, unless they are static, and reads what somebody looks at: first
 * what only live messages keep current.
 */
export const steadyRefresh = (client: QueryClient) => (queryKey: QueryKey) => {
  const stale = client.getQueryCache().findAll({ queryKey, predicate: (one) => !one.isStatic() });
  for (const query of stale.sort((one, other) => isLive(other) - isLive(one))) {
    void readAgain(query, async () => query.isActive() && focusManager.isFocused() && query.fetch().catch(() => {}));
  }
};

/** Reads one record, whoever looks at it. Gives nothing when that fails. */
export async function readRecord<Data, Key extends QueryKey>(
  client: QueryClient,
  record: FetchQueryOptions<Data, DefaultError, Data, Key>,
): Promise<Data | undefined> {
  const options = client.defaultQueryOptions(record);
  const query = client.getQueryCache().build(client, options);
  await readAgain(query, () => query.fetch(options).catch(() => {}));
  return query.state.status === 'success' ? query.state.data : undefined;
}
