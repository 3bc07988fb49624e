// Calls that the phone never makes, and that the local hub has no answer to: a test sees them as they go out.
import type { QueryClient } from '@tanstack/react-query';

interface SentCall {
  request: string;
  body?: unknown;
}

/** Takes every call from now on and answers all of them alike. */
export function catchCalls(answer: unknown = {}): SentCall[] {
  const sent: SentCall[] = [];
  globalThis.fetch = async (input) => {
    const request = input as Request;
    const text = await request.text();
    const { pathname, search } = new URL(request.url);
    sent.push({
      request: `${request.method} ${pathname.replace('/api/v1', '')}${search}`,
      ...(text !== '' && { body: JSON.parse(text) }),
    });
    return Response.json(answer);
  };
  return sent;
}

/** The first words of the cached keys that are stale since `invalidateQueries`. */
export const staleKeys = (client: QueryClient) =>
  client
    .getQueryCache()
    .getAll()
    .filter(({ state }) => state.isInvalidated)
    .map(({ queryKey }) => queryKey[0]);
