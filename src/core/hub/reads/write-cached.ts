import type { Query, QueryClient, QueryKey } from '@tanstack/react-query';

/** The last write that waits for the query's answer. When another fetch takes over, the first to wait would hear last. */
const lastWrites = new WeakMap<Query, Promise<void>>();

/**
 * Changes a part of each answer under the key, which stays as old as it is: the rest of it has not been read anew. An
 * answer that is on its way may be from before the change, and gets it as well.
 */
export function writeCached<Data>(client: QueryClient, queryKey: QueryKey, change: (data: Data) => Data) {
  for (const query of client.getQueryCache().findAll({ queryKey })) {
    const write = () => {
      const { data } = query.state;
      const changed = data === undefined ? data : change(data as Data);
      if (changed !== data) query.setState({ data: changed });
    };
    write();
    if (query.state.fetchStatus !== 'fetching') continue;
    lastWrites.set(query, Promise.allSettled([query.fetch(), lastWrites.get(query)]).then(write));
  }
}
