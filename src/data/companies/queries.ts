import { api } from '@/core/hub/client/api';
import { hubQuery } from '@/core/hub/client/hub-query';

import type { LocateQuery } from './records';

export const companyKeys = {
  list: ['companies'],
  contents: (id: string) => ['companies', id, 'contents'],
  locate: (what: LocateQuery) => ['companies', 'locate', what],
} as const;

/** The companies that the person belongs to. */
export const companiesQuery = hubQuery(companyKeys.list, () => api.GET('/companies'));
