/** A browser's socket carries no headers: they travel in the address, where the local hub reads them. */
export function openSocket(address: string, headers: Record<string, string>): WebSocket {
  const url = new URL(address);
  for (const [name, value] of Object.entries(headers)) url.searchParams.set(name, value);
  return new WebSocket(url);
}
