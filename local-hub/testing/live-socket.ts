// The live socket of a phone in a unit test, as far as sessions need it.
import type { QueryClient } from '@tanstack/react-query';

import { connection, sessionHeaders } from '@/core/hub/client/connection';
import { LIVE_PATH } from '@/core/hub/client/settings';
import { applyThreadEvent, parseThreadEvent } from '@/core/hub/threads/live-events';
import { threadKeys } from '@/core/hub/threads/queries';
import { openSocket } from '@/platform/socket';

import { SIGNED_OUT } from '../hub';

/** Follows the hub for the session that the phone has now. Gives the function that ends it. */
export function followLive(client: QueryClient): () => void {
  const { hub, token } = connection();
  let ended = false;
  let socket: WebSocket;

  function open() {
    if (ended) return;
    socket = openSocket(hub.replace(/^http/, 'ws') + LIVE_PATH, sessionHeaders(token ?? ''));
    // Nobody knows what was missed before.
    socket.onopen = () => void client.invalidateQueries();
    socket.onmessage = ({ data }) => {
      if (ended) return;
      const event = parseThreadEvent(data);
      if (event) applyThreadEvent(client, event);
      else void client.invalidateQueries({ queryKey: threadKeys.threads });
    };
    socket.onclose = ({ code }) => void (code !== SIGNED_OUT && setTimeout(open, 1));
  }

  open();
  return () => {
    ended = true;
    socket.close();
  };
}
