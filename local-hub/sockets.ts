// The hub's sockets, by their address.
import type { Hub } from './hub';
import { BASE_PATH, SIGNED_OUT } from './hub';
import type { DuplexSocket, SocketListener } from './hub-records';
import { acceptDeviceSocket, isDeviceSocket, OPENS_AFTER_MS } from './live-devices/device-socket';

export interface SocketRoute {
  opensAfterMs: number;
  /** Gives nothing for a socket that it has closed. */
  accept(token: string | undefined, socket: DuplexSocket): SocketListener | undefined;
}

/** Undefined where the hub has none. */
export function socketRoute(hub: Hub, url: URL): SocketRoute | undefined {
  if (isDeviceSocket(url)) {
    return { opensAfterMs: OPENS_AFTER_MS, accept: (token, socket) => acceptDeviceSocket(hub, url, token, socket) };
  }
  if (url.pathname !== `${BASE_PATH}/live`) return undefined;
  return {
    opensAfterMs: 0,
    accept(token, socket) {
      const leave = hub.connect(socket, token);
      return leave ? { leave } : socket.close(SIGNED_OUT);
    },
  };
}
