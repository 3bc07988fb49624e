// The last save of a draft whose form has gone. When the hub cannot be reached, it is made up for as soon as the hub answers
// again, unless the draft has been opened once more: older words must not follow the newer ones.
import type { QueryClient } from '@tanstack/react-query';

import { ApiError, isRefusal } from '@/core/hub/client/api-error';

const lastSaves = new Map<string, Promise<unknown>>();

/** Resolves when the hub next answers a read, whatever was asked. */
const nextAnswer = (client: QueryClient) =>
  new Promise<void>((resolve) => {
    const stop = client.getQueryCache().subscribe((event) => {
      if (event.type !== 'updated' || event.action.type !== 'success' || event.action.manual) return;
      stop();
      resolve();
    });
  });

/** Gives the promise of the first try. */
export function startLastSave(client: QueryClient, id: string, save: () => Promise<unknown>): Promise<unknown> {
  const saving = save();
  lastSaves.set(id, saving);
  saving.catch(async (error: unknown) => {
    if (!(error instanceof ApiError) || isRefusal(error)) return;
    await nextAnswer(client);
    if (lastSaves.get(id) === saving) startLastSave(client, id, save).catch(() => {});
  });
  return saving;
}

/** Ends these tries. It is called before the draft is read again. */
export async function endLastSave(id: string) {
  const saving = lastSaves.get(id);
  lastSaves.delete(id);
  await saving?.catch(() => {});
}
