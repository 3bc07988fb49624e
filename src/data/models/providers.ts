// The coding agents, by their providers' keys. One that this version of the app does not know is called by its key.

/** In the order of every list of them. */
export const PROVIDER_LABELS: ReadonlyMap<string, string> = new Map([
  ['claude', 'Claude'],
  ['codex', 'Codex'],
  ['gemini', 'Gemini'],
  ['antigravity', 'Antigravity'],
]);

/** Where a session, its models and its logins are the matter. */
export const providerLabel = (provider: string) => PROVIDER_LABELS.get(provider) ?? provider;

export const AGENT_NAMES: ReadonlyMap<string, string> = new Map([...PROVIDER_LABELS, ['claude', 'Claude Code']]);

/** The product's name, where what it used is the matter. */
export const agentName = (provider: string) => AGENT_NAMES.get(provider) ?? provider;
