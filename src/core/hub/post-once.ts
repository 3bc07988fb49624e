// What was posted may have arrived although its answer is lost. Before it counts as failed, and before the same goes again,
// the hub is asked for it: nobody should find it there twice, and no agent should do the same work twice.
import { hasReached, isRefusal } from './client/api-error';

/** Whoever is to hear of a failure has waited long enough. */
const CHECK_MS = 5000;

export interface Arrival<Answer, Since = unknown> {
  /** Where it goes. The same words to the same place are another try, unless others went there in between. */
  place: string;
  /** What the phone knows there by now. Without it nobody can tell old from new, and nothing is looked for. */
  since: Since;
  /** Looks for it among what has come `since`. */
  find(since: NonNullable<Since>, signal?: AbortSignal): Promise<Answer | undefined>;
}

/** What went last to each place, when nobody knows whether it arrived. */
const unsure = new Map<string, { words: string; since: unknown }>();

let lastCheck: Promise<unknown> = Promise.resolve();

/** Checks go side by side and end in turn: what failed comes back to the person in the order in which it went. */
function inTurn<Answer>(check: Promise<Answer | undefined>): Promise<Answer | undefined> {
  const ended = Promise.all([check.catch(() => undefined), lastCheck]).then(([found]) => found);
  lastCheck = ended;
  return ended;
}

export async function postOnce<Answer, Since>(
  { place, since: now, find }: Arrival<Answer, Since>,
  words: unknown,
  post: () => Promise<Answer>,
): Promise<Answer> {
  const text = JSON.stringify(words);
  const last = unsure.get(place);
  const earlier = last?.words === text ? (last.since as NonNullable<Since>) : undefined;
  const there = earlier === undefined ? undefined : await find(earlier);
  unsure.delete(place);
  if (there) return there;

  const since = earlier ?? now;
  try {
    return await post();
  } catch (error) {
    if (isRefusal(error) || hasReached(error) || since === undefined || since === null) throw error;
    const found = await inTurn(find(since, AbortSignal.timeout(CHECK_MS)));
    if (found) return found;
    unsure.set(place, { words: text, since });
    throw error;
  }
}
