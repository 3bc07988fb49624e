// A computer with a runner, as the hub sends it.

/** One model that an agent offers on a machine. */
export interface ModelOption {
  /** What a session is started with: an alias, a full model id, or empty for the agent's own default. */
  value: string;
  /** The full model id behind the value. */
  model?: string;
  label: string;
  description?: string;
  /** In display order; empty when it has none. */
  efforts?: string[];
  default?: boolean;
  /** The default is the app's assumption, not the runner's word. */
  guessed?: boolean;
  defaultEffort?: string;
  isNew?: boolean;
}

export interface MachineAgent {
  provider: string;
  installed: boolean;
  signed_in: boolean;
  /** The agent takes messages during a turn. */
  steers?: boolean;
  /** What happens at the first session: the runner downloads the agent, or the person signs in. */
  prepare?: 'download' | 'sign_in';
  models?: ModelOption[];
}

/** An agent login kept on the machine. */
export interface MachineAccount {
  /** The login's folder. A login without a label is shown as "~/" and this id. */
  id: string;
  provider: string;
  label: string;
  default: boolean;
  signed_in: boolean;
  plan?: string;
  /** False when the login is switched off. */
  enabled?: boolean;
  subscription?: string;
}

export interface Machine {
  id: string;
  name: string;
  os: string;
  online: boolean;
  mine: boolean;
  owner_name?: string;
  /** A company server rather than a person's computer. */
  company_owned: boolean;
  /** Missing for one that never connected. */
  last_seen_at?: string;
  latency_ms: number;
  version: string;
  /** Live features that its runner offers now. */
  live: string[];
  /** The permission modes that others may start sessions in. */
  access?: { modes: string[] };
  agents: MachineAgent[];
  accounts: MachineAccount[];
}
