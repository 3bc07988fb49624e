import type { QueryKey, UseQueryOptions } from '@tanstack/react-query';
import { queryOptions } from '@tanstack/react-query';

import type { CallResult } from './api';
import { unwrap } from './api';

type More<Data> = Omit<UseQueryOptions<Data>, 'queryKey' | 'queryFn' | 'select' | 'initialData'>;

/** Keeps what the hub answers to one call. */
export const hubQuery = <Answer>(queryKey: QueryKey, call: () => Promise<CallResult<Answer>>, more?: More<Answer>) =>
  queryOptions({ ...more, queryKey, queryFn: () => unwrap(call()) });

/** Keeps the list that such an answer holds under `name`. */
export const hubListQuery = <Name extends string, List>(
  queryKey: QueryKey,
  name: Name,
  call: () => Promise<CallResult<Record<Name, List>>>,
  more?: More<List>,
) => queryOptions({ ...more, queryKey, queryFn: async () => (await unwrap(call()))[name] });
