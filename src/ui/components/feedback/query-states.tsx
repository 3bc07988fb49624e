// Loading, failed and empty, once for every screen. A failed refetch leaves the data on show, and a failure is never
// drawn as "empty" or as endless loading.
import type { ReactNode } from 'react';

import { isGone } from '@/core/hub/client/api-error';
import { useSettled } from '@/ui/hooks/use-settled';

import { ErrorNotice, errorText, InsetError } from './errors';
import { SkeletonRows } from './skeleton';

/** What `useQuery` gives, or anything put together in its shape. */
export interface Read<Data> {
  data: Data | undefined;
  error: Error | null;
  /** The data belong to another question, and stay until the answer comes. */
  isPlaceholderData?: boolean;
}

export interface QueryStateProps<Data> {
  query: Read<Data>;
  /** How many rows are hinted at while it loads, or what else stands there. */
  rows?: number;
  loading?: ReactNode;
  /** The title of the notice that tells a failure. */
  failure?: string;
  /** Stands in the place of the children, for an empty list or when `isEmpty` is true. */
  empty?: ReactNode;
  isEmpty?: (data: Data) => boolean;
  /** Stands in the place of the notice when the hub says that there is no such thing, or not for this person. */
  gone?: (why: string) => ReactNode;
  /** The children bring their own margins. */
  flush?: boolean;
  children: (data: Data) => ReactNode;
}

/** The read, with its data held back while `others` stand above them or in them and have not answered: see `useSettled`. */
export function useSettledRead<Data>(read: Read<Data>, others: boolean): Read<Data> {
  const { data, error, isPlaceholderData } = read;
  const settled = useSettled(others, data !== undefined);
  return { data: settled ? data : undefined, error, isPlaceholderData };
}

const isEmptyList = (data: unknown) => Array.isArray(data) && data.length === 0;

/** The states on a page. Its parent gives the margins and the gaps. */
export function QueryState<Data>({
  query,
  rows,
  loading,
  failure,
  empty,
  isEmpty = isEmptyList,
  gone,
  flush = false,
  children,
}: QueryStateProps<Data>) {
  const { data, error, isPlaceholderData } = query;
  if (gone && data === undefined && isGone(error)) return gone(errorText(error));
  const notice = flush ? <InsetError error={error} /> : <ErrorNotice error={error} title={failure} />;
  const nothing = data !== undefined && empty !== undefined && isEmpty(data);
  // An empty answer to another question says nothing about this one.
  const waiting = data === undefined || (nothing && isPlaceholderData);
  if (waiting) return error ? notice : (loading ?? <SkeletonRows rows={rows} />);
  return (
    <>
      {notice}
      {nothing ? !error && empty : children(data)}
    </>
  );
}

/** The failure to tell of several reads: first that of one without data, as an old list is shown without a word. */
export function failureOf(...reads: Read<unknown>[]): Error | null {
  const missing = reads.filter(({ data }) => data === undefined);
  return (missing.length > 0 ? missing : reads).find(({ error }) => error)?.error ?? null;
}

export type StateItem =
  | { kind: 'query-failed'; key: string; error: Error }
  | { kind: 'query-loading' | 'query-empty' | 'query-top'; key: string };

/** The states as items of a list, around those of the data. `RowList` draws them itself. */
export function withStates<Data, Item>(
  { data, error, isPlaceholderData }: Read<Data>,
  itemsOf: (data: Data) => readonly Item[],
) {
  const items: readonly (Item | StateItem)[] = data === undefined ? [] : itemsOf(data);
  if (error) return [{ kind: 'query-failed', key: 'query-failed', error } satisfies StateItem, ...items];
  if (items.length > 0) return items;
  const kind = data === undefined || isPlaceholderData ? 'query-loading' : 'query-empty';
  return [{ kind, key: kind } satisfies StateItem];
}

export const isStateItem = (item: { kind: string }): item is StateItem => item.kind.startsWith('query-');
