// The pages that an agent publishes inside its session.
import { queryOptions } from '@tanstack/react-query';

import { api, unwrap } from '@/core/hub/client/api';

declare module '@/core/hub/calls' {
  interface HubCalls {
    'GET /threads/{id}/pages/{page_id}': { answer: { html: string } };
  }
}

/** A page never changes: another version is another page. */
export const threadPageQuery = (id: string, page_id: string) =>
  queryOptions({
    queryKey: ['thread-page', id, page_id],
    queryFn: () => unwrap(api.GET('/threads/{id}/pages/{page_id}', { params: { path: { id, page_id } } })),
    staleTime: Infinity,
  });
