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

/** The product's name, where what it used is the matter. */
export const agentName = (provider: string) => (provider === 'claude' ? 'Claude Code' : providerLabel(provider));
