/*
 * Changes the shared pending ids; void hides what add and delete return.
 */
import { pending } from '../pending-deletes';

export const markPendingDelete = (id: string) => void pending.add(id);
export const clearPendingDelete = (id: string) => void pending.delete(id);
export const resetPendingDeletes = () => pending.clear();
