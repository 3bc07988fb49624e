// The pages that an agent publishes inside its session.
import { api } from '@/core/hub/client/api';
import { hubQuery } from '@/core/hub/client/hub-query';

declare module '@/core/hub/calls' {
  interface HubCalls {
    'GET /threads/{id}/pages/{page_id}': { answer: { html: string } };
  }
}

/** A page never changes: another version is another page. */
export const threadPageQuery = (id: string, page_id: string) =>
  hubQuery(
    ['thread-page', id, page_id],
    () => api.GET('/threads/{id}/pages/{page_id}', { params: { path: { id, page_id } } }),
    { staleTime: Infinity },
  );
