// Sessions whose delete is under way. Every list leaves them out, so that a deleted session is gone at once.
import type { Thread } from './thread';

const pending = new Set<string>();

export const markPendingDelete = (id: string) => void pending.add(id);
export const clearPendingDelete = (id: string) => void pending.delete(id);
export const resetPendingDeletes = () => pending.clear();

export const withoutPendingDeletes = (threads: Thread[]) =>
  pending.size === 0 ? threads : threads.filter(({ id }) => !pending.has(id));
