// Sessions that are being deleted, as `web-page/` marks them: every list leaves them out. Nothing on a phone deletes
// sessions.
import type { Thread } from './thread';

export const pending = new Set<string>();

export const withoutPendingDeletes = (threads: Thread[]) =>
  pending.size === 0 ? threads : threads.filter(({ id }) => !pending.has(id));
