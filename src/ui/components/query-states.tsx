// Loading, failed and empty, once for every screen. A failed refetch leaves the data on show, and a failure is never
// drawn as "empty" or as endless loading.
import type { ReactNode } from 'react';

import { ErrorNotice } from './errors';
import { SkeletonRows } from './skeleton';

/** What `useQuery` gives, or anything put together in its shape. */
export interface Read<Data> {
  data: Data | undefined;
  error: Error | null;
}

export interface QueryStateProps<Data> {
  query: Read<Data>;
  loading?: ReactNode;
  /** The title of the notice that tells a failure. */
  failure?: string;
  /** In place of the children, for an empty list or when `isEmpty` says so. */
  empty?: ReactNode;
  isEmpty?: (data: Data) => boolean;
  children: (data: Data) => ReactNode;
}

const isEmptyList = (data: unknown) => Array.isArray(data) && data.length === 0;

/** The states on a page. Its parent gives the margins and the gaps. */
export function QueryState<Data>({
  query,
  loading,
  failure,
  empty,
  isEmpty = isEmptyList,
  children,
}: QueryStateProps<Data>) {
  const { data, error } = query;
  if (data === undefined) return error ? <ErrorNotice error={error} title={failure} /> : (loading ?? <SkeletonRows />);
  const nothing = empty !== undefined && isEmpty(data);
  return (
    <>
      <ErrorNotice error={error} title={failure} />
      {nothing ? !error && empty : children(data)}
    </>
  );
}

export type StateItem =
  { kind: 'query-failed'; key: string; error: Error } | { kind: 'query-loading' | 'query-empty'; key: string };

/** The states as items of a list, around those of the data. `RowList` draws them itself. */
export function withStates<Data, Item>({ data, error }: Read<Data>, itemsOf: (data: Data) => readonly Item[]) {
  const items: readonly (Item | StateItem)[] = data === undefined ? [] : itemsOf(data);
  if (error) return [{ kind: 'query-failed', key: 'query-failed', error } satisfies StateItem, ...items];
  if (items.length > 0) return items;
  const kind = data === undefined ? 'query-loading' : 'query-empty';
  return [{ kind, key: kind } satisfies StateItem];
}

export const isStateItem = (item: { kind: string }): item is StateItem => item.kind.startsWith('query-');
