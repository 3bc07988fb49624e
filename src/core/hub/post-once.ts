// What was posted may have arrived although its answer is lost. Before it counts as failed, and before the same goes again,
// the hub is asked for it: nobody should find it there twice.
import { isRefusal } from './client/api-error';

/** Whoever is to hear of a failure has waited long enough. */
const CHECK_MS = 5000;

export interface Arrival<Answer> {
  /** Where it goes. The same words to the same place are another try. */
  place: string;
  /** When the newest that the phone knows there was made. Without it nobody can tell old from new, and nothing is looked for. */
  newest: string | undefined;
  /** Looks for it among what was made `since`. */
  find: (since: string, signal?: AbortSignal) => Promise<Answer | undefined>;
}

/** What may have arrived, with the time since when. */
const unsure = new Map<string, string>();

export async function postOnce<Answer>(
  { place, newest, find }: Arrival<Answer>,
  words: unknown,
  post: () => Promise<Answer>,
): Promise<Answer> {
  const key = `${place} ${JSON.stringify(words)}`;
  const earlier = unsure.get(key);
  const there = earlier === undefined ? undefined : await find(earlier);
  unsure.delete(key);
  if (there) return there;

  const since = earlier ?? newest;
  try {
    return await post();
  } catch (error) {
    if (isRefusal(error) || since === undefined) throw error;
    const found = await find(since, AbortSignal.timeout(CHECK_MS)).catch(() => undefined);
    if (found) return found;
    unsure.set(key, since);
    throw error;
  }
}
