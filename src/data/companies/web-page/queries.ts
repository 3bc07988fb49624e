import { queryOptions } from '@tanstack/react-query';

import { api, unwrap } from '@/core/hub/client/api';
import { hubQuery } from '@/core/hub/client/hub-query';
import { pathOf } from '@/core/hub/client/path-of';
import { nullIfMissing } from '@/core/hub/null-if-missing';
import { companyKeys } from '../queries';
import type { LocateQuery } from '../records';

/** What would go with a company. Asked anew each time. */
export const companyContentsQuery = (id: string) =>
  hubQuery(companyKeys.contents(id), () => api.GET('/companies/{id}/contents', pathOf(id)), {
    staleTime: 0,
    gcTime: 0,
  });

/** Which of the person's companies a project or session is in; null when it is in none. */
const locateQuery = (what: LocateQuery) =>
  queryOptions({
    queryKey: companyKeys.locate(what),
    queryFn: () => nullIfMissing(unwrap(api.GET('/companies/locate', { params: { query: what } }))),
  });

export const locateProjectQuery = (key: string) => locateQuery({ project_key: key });
export const locateThreadQuery = (id: string) => locateQuery({ thread_id: id });
