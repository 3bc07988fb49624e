// Sessions whose delete is under way, as `web-page/` marks them: every list leaves them out. A phone deletes none.
import type { Thread } from './thread';

export const pending = new Set<string>();

export const withoutPendingDeletes = (threads: Thread[]) =>
  pending.size === 0 ? threads : threads.filter(({ id }) => !pending.has(id));
