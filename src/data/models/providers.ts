// The coding agents, by their providers' keys. One that this version of the app does not know is called by its key.

/** In the order of every list of them. */
export const PROVIDER_LABELS: ReadonlyMap<string, string> = new Map([
  ['claude', 'Claude'],
  ['codex', 'Codex'],
  ['gemini', 'Gemini'],
  ['antigravity', 'Antigravity'],
]);

/** The name for screens about sessions, their models and their logins. */
export const providerLabel = (provider: string) => PROVIDER_LABELS.get(provider) ?? provider;

export const AGENT_NAMES: ReadonlyMap<string, string> = new Map([...PROVIDER_LABELS, ['claude', 'Claude Code']]);

/** The name of the product, for screens about what it has used. */
export const agentName = (provider: string) => AGENT_NAMES.get(provider) ?? provider;
