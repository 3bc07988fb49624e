// The one way in which screens change data on the hub. What must follow a change stands here and in the hook that uses
// it: callbacks given to `mutate` die with the screen.
import type { QueryClient, QueryKey } from '@tanstack/react-query';
import { useMutation } from '@tanstack/react-query';

import type { CallResult } from '@/core/hub/client/api';
import { unwrap } from '@/core/hub/client/api';

import type { Arrival } from './post-once';
import { postOnce } from './post-once';

export interface Change<Answer, Call> {
  /** The request, made from what the mutation is called with. */
  send: (call: Call) => Promise<CallResult<Answer>>;
  /** For what must not come to the hub twice: finds it there when its answer was lost. */
  arrival?: (client: QueryClient, call: Call) => Arrival<Answer>;
  /** After success and before the refresh: the place to put the answer into the cache. */
  onSuccess?: (answer: Answer, call: Call, client: QueryClient) => void;
  /** The keys that the change makes stale. */
  refresh?: QueryKey[] | ((call: Call) => QueryKey[]);
  /** Refresh them after a failure as well, when the screen may show what is no longer so. */
  evenAfterFailure?: boolean;
  /** The change stays pending until what is on show has been fetched again. False lets that run on its own. */
  wait?: boolean;
  /** The cache forgets what was sent and answered as soon as the change is reset or its screen has gone. */
  secret?: boolean;
}

export function useChange<Answer, Call = void>({
  send,
  arrival,
  onSuccess,
  refresh = [],
  evenAfterFailure = false,
  wait = true,
  secret = false,
}: Change<Answer, Call>) {
  return useMutation({
    ...(secret && { gcTime: 0 }),
    mutationFn(call: Call, { client }) {
      const post = () => unwrap(send(call));
      return arrival ? postOnce(arrival(client, call), call, post) : post();
    },
    onSuccess: (answer, call, _marks, { client }) => onSuccess?.(answer, call, client),
    onSettled: async (_answer, error, call, _marks, { client }) => {
      if (error && !evenAfterFailure) return;
      const refreshed = refreshKeys(client, typeof refresh === 'function' ? refresh(call) : refresh);
      if (wait) await refreshed;
    },
  });
}

export const refreshKeys = (client: QueryClient, keys: QueryKey[]) =>
  Promise.all(keys.map((queryKey) => client.invalidateQueries({ queryKey })));
