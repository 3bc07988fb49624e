// Sharing a port of a computer. No screen does that yet.
import type { PortShare } from './records';

export const MIN_SHARED_PORT = 1024;
export const MAX_PORT = 65_535;

export const isLive = ({ stopped_at, expires_at }: Pick<PortShare, 'stopped_at' | 'expires_at'>, now = Date.now()) =>
  !stopped_at && (!expires_at || Date.parse(expires_at) > now);

type Ports = Pick<PortShare, 'local_port' | 'bound_port'>;

export const localPortOf = ({ local_port, bound_port }: Ports) => bound_port || local_port;
export const localAddress = (share: Ports) => `localhost:${localPortOf(share)}`;
export const localUrl = (share: Ports) => `http://${localAddress(share)}`;

/** Undefined for what is no port that may be shared. */
export function parsePort(text: string): number | undefined {
  const port = /^\d{1,5}$/.test(text.trim()) ? Number(text) : 0;
  return port >= MIN_SHARED_PORT && port <= MAX_PORT ? port : undefined;
}

const REQUEST = /^(?:share\s+(?:port\s+)?|port\s+)?(\d+)(?:\s+(?:from|of|on)\s+(.+))?$/i;

/** Reads "3000" and "share port 8080 on laptop". */
export function parseShareQuery(text: string): { port: number; device?: string } | undefined {
  const [, digits = '', device] = REQUEST.exec(text.trim()) ?? [];
  const port = parsePort(digits);
  return port === undefined ? undefined : { port, ...(device && { device }) };
}
