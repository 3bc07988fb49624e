import { queryOptions } from '@tanstack/react-query';

import { api, unwrap } from '@/core/hub/client/api';
import { threadKeys } from '../queries';

/** One event with the parts that the pages of the log leave out. */
export const threadEventQuery = (id: string, seq: number) =>
  queryOptions({
    queryKey: threadKeys.event(id, seq),
    queryFn: () => unwrap(api.GET('/threads/{id}/events/{seq}', { params: { path: { id, seq } } })),
    staleTime: Infinity,
  });
