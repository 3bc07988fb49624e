// Some networks let requests through, but no live socket. There, what the socket would keep current is polled.
import type { QueryClient } from '@tanstack/react-query';
import { focusManager } from '@tanstack/react-query';

import { isHubLost, onHubLost } from './lost-hub';

const POLL_MS = 4000;

/**
 * While there is no live socket, reads each query on show with `live` in its `meta` again: every few seconds, and after each
 * change that the person makes.
 */
export function readWhileLost(client: QueryClient) {
  function read(cancelRefetch: boolean) {
    if (!isHubLost() || !focusManager.isFocused()) return;
    void client.refetchQueries({ type: 'active', predicate: ({ meta }) => meta?.live === true }, { cancelRefetch });
  }
  let polling: ReturnType<typeof setInterval> | undefined;
  onHubLost((lost) => {
    clearInterval(polling);
    // A slow answer is waited for: if each poll cancelled the last one, none would ever arrive.
    if (lost) polling = setInterval(() => read(false), POLL_MS);
  });
  client.getMutationCache().subscribe((event) => {
    if (event.type === 'updated' && event.action.type === 'success') read(true);
  });
}
