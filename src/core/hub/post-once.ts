// What was posted may have arrived although its answer is lost. Before it counts as failed, and before anything else goes to
// the same place, the hub is asked for it: nobody should find it there twice, and no agent should do the same work twice.
import type { FetchQueryOptions, QueryClient, QueryKey } from '@tanstack/react-query';
import { hashKey } from '@tanstack/react-query';

import { inTime } from '@/lib/in-time';

import { ApiError, hasReached, isRefusal, isWithoutRecord } from './client/api-error';
import type { KeptPost } from './kept-posts';
import { forgetPost, keepPost, leftPosts } from './kept-posts';
import { shownPlace } from './shown-place';

/** How long the hub is asked before the person hears of a failure. */
const CHECK_MS = 5000;

export interface Arrival<Answer, Known = unknown> {
  /** Where it goes. */
  place: string;
  /** What was there before the post, fit for JSON. Read from the hub when the phone doesn't know: it tells old from new. */
  known: () => Known | Promise<Known>;
  /** Looks for it among what has come since. */
  find: (known: Known, signal?: AbortSignal) => Promise<Answer | undefined>;
}

/** What `find` gives for a call that has no answer. */
export const ARRIVED = null as unknown as void;

/** For what joins a list that the app reads: it is the item that was not there before and that `isIt`. */
export const newIn = <Item extends { id: string }, Key extends QueryKey>(
  client: QueryClient,
  list: FetchQueryOptions<Item[], Error, Item[], Key>,
  isIt: (item: Item) => boolean,
): Arrival<Item, string[]> => ({
  place: hashKey(list.queryKey),
  known: async () => (await client.ensureQueryData(list)).map(({ id }) => id),
  async find(known) {
    // A read that is on its way may have begun before the post.
    await client.cancelQueries({ queryKey: list.queryKey, exact: true });
    const now = await client.fetchQuery({ ...list, staleTime: 0, retry: false });
    return now.find((item) => isIt(item) && !known.includes(item.id));
  },
});

/** A post of which nobody knows yet whether it arrived. */
export interface Doubt<Answer = unknown> {
  /** Comes when the hub has told: the answer, or nothing when the post never arrived. */
  outcome: Promise<Answer | undefined>;
  /** Asks the hub now. Fails when it cannot be reached. */
  ask: () => Promise<Answer | undefined>;
}

const doubts = new Map<KeptPost, Doubt>();
const doubtsOfErrors = new WeakMap<object, Doubt>();

/** The doubt that a failure leaves behind, if any. */
export const doubtOf = (error: unknown) => doubtsOfErrors.get(error as object);

/** Calls `then` with the answer when it turns out that the failed post has arrived after all. */
export const whenArrived = <Answer>(error: unknown, then: (answer: Answer) => void) =>
  void doubtOf(error)?.outcome.then((answer) => answer !== undefined && then(answer as Answer));

/** The same words to the same place may come from two people on one phone. */
export const here = () => JSON.stringify(shownPlace());

/** What has waited must not go in the name of whoever is shown by now. `began`: where it was `here` before the wait. */
export function stillHere(began: string) {
  if (began === 'null' || began === here()) return;
  throw new ApiError(0, 'elsewhere', 'The account changed before this was sent.');
}

/** Asks for all that is in doubt. For the moment when the hub has answered something else. */
export function settleDoubts() {
  for (const [{ place }, doubt] of doubts) if (place.startsWith(here())) doubt.ask().catch(() => {});
}

/** For what goes to a place in another way. Fails when the hub cannot be reached. */
export const settleDoubtsAt = (name: string) =>
  Promise.all([...doubts].map(([{ place }, doubt]) => place === here() + name && doubt.ask()));

function leaveInDoubt<Answer>(post: KeptPost, find: () => Promise<Answer | undefined>): Doubt<Answer> {
  let settle!: (answer?: Answer) => void;
  const outcome = new Promise<Answer | undefined>((resolve) => (settle = resolve));
  const end = (answer?: Answer) => {
    doubts.delete(post);
    forgetPost(post);
    settle(answer);
    return answer;
  };
  let asking: Promise<Answer | undefined> | undefined;
  const ask = () =>
    (asking ??= find().then(end, (error: unknown) => {
      asking = undefined;
      // Whoever may no longer look there will not find it there twice.
      if (isRefusal(error)) return end();
      throw error;
    }));
  const doubt = { outcome, ask };
  doubts.set(post, doubt);
  return doubt;
}

/** What the person who is shown had posted when the app ended, and where. */
export const postsLeftHere = () =>
  leftPosts()
    .filter(({ place }) => place.startsWith(here()))
    .map(({ place, words }) => ({ place: place.slice(here().length), words: JSON.parse(words) as unknown }));

/** The doubt in which the end of the app has left a post. */
export function doubtLeft<Answer, Known>({ place, find }: Arrival<Answer, Known>, words: unknown) {
  const text = JSON.stringify(words);
  const post = leftPosts().find((one) => one.place === here() + place && one.words === text);
  if (!post) return undefined;
  keepPost(post);
  return leaveInDoubt(post, () => find(post.before as Known));
}

let lastCheck: Promise<unknown> = Promise.resolve();

/** Checks go side by side and end in turn: what failed comes back to the person in the order in which it went. */
async function endInOrder<Answer>(check: Promise<Answer>): Promise<Answer> {
  lastCheck = Promise.allSettled([check, lastCheck]);
  await lastCheck;
  return check;
}

export async function postOnce<Answer, Known>(
  arrival: Arrival<Answer, Known>,
  words: unknown,
  post: () => Promise<Answer>,
): Promise<Answer> {
  const began = here();
  const place = began + arrival.place;
  const text = JSON.stringify(words);
  doubtLeft(arrival, words);
  for (const [earlier, doubt] of doubts) {
    if (earlier.place !== place) continue;
    const answer = await doubt.ask();
    if (answer !== undefined && earlier.words === text) return answer as Answer;
  }

  const before = await knownOrNothing(arrival.known);
  stillHere(began);
  const send = () => post().catch(disbelieve);
  if (before === undefined) return send();
  const kept = { place, words: text, before };
  keepPost(kept);
  try {
    return await send();
  } catch (error) {
    if (isRefusal(error) || hasReached(error)) throw error;
    const find = (signal?: AbortSignal) => arrival.find(before, signal);
    const stop = new AbortController();
    try {
      const found = await endInOrder(inTime(find(stop.signal), CHECK_MS).finally(() => stop.abort()));
      if (found !== undefined) return found;
    } catch {
      doubtsOfErrors.set(error as object, leaveInDoubt(kept, find));
    }
    throw error;
  } finally {
    if (!doubts.has(kept)) forgetPost(kept);
  }
}

/** A network's sign-in page can answer in the hub's place: without the record, only what is found there has arrived. */
function disbelieve(error: unknown): never {
  throw isWithoutRecord(error) ? new ApiError(error.status, 'unknown', error.message) : error;
}

/**
 * While the hub cannot say what is there, nothing has to go: it might go twice. What the person may not see, they may still
 * add to: that goes unwatched.
 */
async function knownOrNothing<Known>(known: () => Known | Promise<Known>) {
  try {
    return await known();
  } catch (error) {
    if (isRefusal(error)) return undefined;
    throw error;
  }
}
