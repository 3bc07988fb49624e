/** An API key of a model service, on which sessions may run instead of the agent's own login. Its value stays on the hub. */
export interface ModelKey {
  id: string;
  name: string;
  service: string;
  service_name: string;
  /** "company", or else it is the person's own. */
  scope: string;
  /** The spending of this month, like the turns and the sessions below. */
  spent_cents: number;
  /** 0 or less for none. */
  limit_cents: number;
  turns: number;
  sessions: number;
  /** The person's sessions of its service use it. */
  chosen: boolean;
  can_use: boolean;
}

/** Without a key, sessions go back to the agent's own login. */
export interface ModelKeyChoice {
  service: string;
  key_id?: string;
}

declare module '@/core/hub/calls' {
  interface HubCalls {
    'GET /model-keys': { answer: { keys: ModelKey[] } };
    'PUT /model-keys/choices': { body: ModelKeyChoice; answer: void };
  }
}
