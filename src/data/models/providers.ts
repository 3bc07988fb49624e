// The makers of the coding agents.

/** In the order of every list of them. */
export const PROVIDER_LABELS: ReadonlyMap<string, string> = new Map([
  ['claude', 'Claude'],
  ['codex', 'Codex'],
  ['gemini', 'Gemini'],
  ['antigravity', 'Antigravity'],
]);

/** A provider that this version of the app does not know is called by its key. */
export const providerLabel = (provider: string) => PROVIDER_LABELS.get(provider) ?? provider;
