// Some networks let requests through, but no live socket. There, what the socket would keep current is polled.
import type { Query, QueryClient } from '@tanstack/react-query';
import { focusManager } from '@tanstack/react-query';

import { api, unwrap } from '@/core/hub/client/api';

import { isToldAsLoss } from './failed-reads';
import { isHubLost, onHubLost, setHubSilent } from './lost-hub';

const POLL_MS = 4000;

/** The first words of the keys under which people wait for something new. */
const FOLLOWED = ['threads', 'channels', 'messages', 'inbox', 'notices', 'issues', 'mail', 'calendar'];
/** These are read no more often: some of them are long, and a network may be like that all day. */
const REST_MS = 30_000;

/** One small read finds out for all others whether the hub answers. Until it does, they don't ask. */
const probe = {
  queryKey: ['hub-answers'],
  queryFn: () => unwrap(api.GET('/meta', { signal: AbortSignal.timeout(POLL_MS) })),
  // An answer holds for a while: a network may let no socket through all day.
  staleTime: 10_000,
  // It waits for no other reads: where all of them hang, its turn would come a minute later.
  persister: undefined,
  // On a poor line one call in ten may get lost. The line above the screens would come and go.
  retry: 1,
};

/**
 * A connection can die without a word. Android looks whether it is alive only after a read that hears nothing for long, and
 * the small one is given up before that. A hub that is merely away need not be asked like this often.
 */
const patientProbe = {
  ...probe,
  queryKey: ['hub-answers', 'patiently'],
  queryFn: () => unwrap(api.GET('/meta')),
  retryDelay: REST_MS,
};

/**
 * While there is no live socket, reads what is on show again. What has `live` in its `meta` is read every few seconds, and
 * after each change that the person makes. Lists follow more slowly.
 */
export function readWhileLost(client: QueryClient) {
  let lostAt = 0;

  function isDue({ meta, queryKey, state }: Query) {
    if (meta?.live) return true;
    // What could not be read anew waits for the next socket, which may never come.
    if (!FOLLOWED.includes(String(queryKey[0])) && !isToldAsLoss(state.error)) return false;
    const readAt = Math.max(lostAt, state.dataUpdatedAt, state.errorUpdatedAt);
    return Date.now() - readAt >= REST_MS;
  }

  function read(cancelRefetch: boolean) {
    if (!isHubLost() || !focusManager.isFocused()) return;
    const readDue = () => void client.refetchQueries({ type: 'active', predicate: isDue }, { cancelRefetch });
    client.fetchQuery(probe).then(
      () => {
        setHubSilent(false);
        readDue();
      },
      () => {
        setHubSilent(true);
        // A slow hub answers only this one.
        client.fetchQuery(patientProbe).then(readDue, () => {});
      },
    );
  }

  let polling: ReturnType<typeof setInterval> | undefined;
  onHubLost((lost) => {
    clearInterval(polling);
    lostAt = Date.now();
    // A slow answer is waited for: if each poll cancelled the last one, none would ever arrive.
    if (lost) polling = setInterval(() => read(false), POLL_MS);
  });
  client.getMutationCache().subscribe((event) => {
    if (event.type === 'updated' && event.action.type === 'success') read(true);
  });
}
