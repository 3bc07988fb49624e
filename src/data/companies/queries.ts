import { queryOptions } from '@tanstack/react-query';

import { api, unwrap } from '@/core/hub/client/api';

import type { LocateQuery } from './records';

export const companyKeys = {
  list: ['companies'],
  contents: (id: string) => ['companies', id, 'contents'],
  locate: (what: LocateQuery) => ['companies', 'locate', what],
} as const;

/** The companies that the person belongs to. */
export const companiesQuery = queryOptions({
  queryKey: companyKeys.list,
  queryFn: () => unwrap(api.GET('/companies')),
});
