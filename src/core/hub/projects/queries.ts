import { queryOptions } from '@tanstack/react-query';

import { api, unwrap } from '@/core/hub/client/api';
import { queryKeys } from '@/core/hub/query-keys';

export const projectsQuery = queryOptions({
  queryKey: queryKeys.projects,
  queryFn: async () => (await unwrap(api.GET('/projects'))).projects,
});
