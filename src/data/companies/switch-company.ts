import type { QueryClient } from '@tanstack/react-query';

import { api, unwrap } from '@/core/hub/client/api';

/** Takes the person's session to another of their companies. When the hub refuses, everything stays as it is. */
export async function switchCompany(client: QueryClient, id: string) {
  await unwrap(api.POST('/companies/{id}/switch', { params: { path: { id } } }));
  forgetCompany(client);
}

/**
 * After the hub has taken the session elsewhere, every answer is about another company. What a screen shows is emptied
 * and asked for again: a query that is only removed leaves its screen with the old answer, and out of reach.
 */
export function forgetCompany(client: QueryClient) {
  void client.resetQueries();
  client.removeQueries({ predicate: (query) => query.getObserversCount() === 0 });
}
