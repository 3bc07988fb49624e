// React Native's sockets: calls go in, and what happens comes out as events of the device.
import WebSocket from 'ws';

export type Emit = (event: string, data: object) => void;

export function socketModule(emit: Emit) {
  const sockets = new Map<number, WebSocket>();
  return {
    connect(url: string, _protocols: unknown, options: { headers?: Record<string, string> } | undefined, id: number) {
      const socket = new WebSocket(url, { headers: { ...options?.headers } });
      sockets.set(id, socket);
      socket.on('open', () => emit('websocketOpen', { id, protocol: '' }));
      socket.on('message', (data: Buffer, isBinary) =>
        emit('websocketMessage', {
          id,
          type: isBinary ? 'binary' : 'text',
          data: data.toString(isBinary ? 'base64' : 'utf8'),
        }),
      );
      socket.on('close', (code, reason) => emit('websocketClosed', { id, code, reason: String(reason) }));
      socket.on('error', ({ message }) => emit('websocketFailed', { id, message }));
    },
    send: (message: string, id: number) => sockets.get(id)?.send(message),
    sendBinary: (data: string, id: number) => sockets.get(id)?.send(Buffer.from(data, 'base64')),
    ping: (id: number) => sockets.get(id)?.ping(),
    close: (code: number, reason: string, id: number) => sockets.get(id)?.close(code, reason),
    addListener() {},
    removeListeners() {},
    hangUp() {
      for (const socket of sockets.values()) socket.terminate();
    },
  };
}
