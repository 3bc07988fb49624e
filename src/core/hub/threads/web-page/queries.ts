import { api } from '@/core/hub/client/api';
import { hubQuery } from '@/core/hub/client/hub-query';
import { threadKeys } from '../queries';

/** One event with the parts that the pages of the log leave out. */
export const threadEventQuery = (id: string, seq: number) =>
  hubQuery(threadKeys.event(id, seq), () => api.GET('/threads/{id}/events/{seq}', { params: { path: { id, seq } } }), {
    staleTime: Infinity,
  });
