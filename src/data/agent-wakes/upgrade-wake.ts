import { api, unwrap } from '@/core/hub/client/api';

/**
 * Lets a guest do what it was asked, with its own settings. Whatever comes of it, the caller refreshes `AGENT_WAKES`: the
 * wake may stand in several places.
 */
export const upgradeWake = (id: string, askText: string) =>
  unwrap(api.POST('/agent-wakes/{id}/upgrade', { params: { path: { id } }, body: { ask_text: askText } }));
