/** Opens a socket that carries headers. React Native's takes them as a third argument. */
export function openSocket(address: string, headers: Record<string, string>): WebSocket {
  const Socket = WebSocket as unknown as new (url: string, protocols: undefined, options: object) => WebSocket;
  return new Socket(address, undefined, { headers });
}
