/** A port of a computer that can be reached for a time. */
export interface PortShare {
  stopped_at?: string;
  /** Without one it does not end by itself. */
  expires_at?: string;
  /** The port asked for, and the one that was free instead. */
  local_port: number;
  bound_port?: number;
}

declare module '@/core/hub/calls' {
  interface HubCalls {
    'POST /device-links': { body: object; answer: unknown };
    'GET /port-shares': { answer: { shares: PortShare[] } };
    'POST /port-shares': { body: object; answer: unknown };
    'DELETE /port-shares/{id}': { answer: void };
  }
}
