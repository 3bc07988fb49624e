import { api, unwrap } from '@/core/hub/client/api';

/**
 * Allows a guest agent to do what it was asked, with its own settings. Whatever comes of that, the caller refreshes
 * `AGENT_WAKES`, as the wake may be shown in several places.
 */
export const upgradeWake = (id: string, askText: string) =>
  unwrap(api.POST('/agent-wakes/{id}/upgrade', { params: { path: { id } }, body: { ask_text: askText } }));
