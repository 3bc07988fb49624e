import type { QueryClient, QueryKey } from '@tanstack/react-query';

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
    if (query.state.fetchStatus === 'fetching') void query.fetch().then(write, write);
  }
}
