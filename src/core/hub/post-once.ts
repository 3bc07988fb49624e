// What was posted may have arrived although its answer is lost. Before it counts as failed, and before anything else goes to
// the same place, the hub is asked for it: nobody should find it there twice, and no agent should do the same work twice.
import type { FetchQueryOptions, QueryClient, QueryKey } from '@tanstack/react-query';
import { hashKey } from '@tanstack/react-query';

import { hasReached, hasStatus, isRefusal } from './client/api-error';
import { shownPlace } from './shown-place';

/** How long the hub is asked before the person hears of a failure. */
const CHECK_MS = 5000;

export interface Arrival<Answer, Known = unknown> {
  /** Where it goes. One post at a time can be in doubt there. */
  place: string;
  /** What was there before the post. Read from the hub when the phone doesn't know: it tells old from new. */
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
): Arrival<Item, Item[]> => ({
  place: hashKey(list.queryKey),
  known: () => client.ensureQueryData(list),
  async find(known) {
    // A read that is on its way may have begun before the post.
    await client.cancelQueries({ queryKey: list.queryKey, exact: true });
    const now = await client.fetchQuery({ ...list, staleTime: 0, retry: false });
    return now.find((item) => isIt(item) && !known.some(({ id }) => id === item.id));
  },
});

/** A post of which nobody knows yet whether it arrived. */
export interface Doubt<Answer = unknown> {
  /** Comes when the hub has told: the answer, or nothing when the post never arrived. */
  outcome: Promise<Answer | undefined>;
  /** Asks the hub now. Fails when it cannot be reached. */
  ask: () => Promise<Answer | undefined>;
}

const doubts = new Map<string, Doubt & { words: string }>();
const doubtsOfErrors = new WeakMap<object, Doubt>();

/** The doubt that a failure leaves behind, if any. */
export const doubtOf = (error: unknown) => doubtsOfErrors.get(error as object);

/** The same words to the same place may come from two people on one phone. */
const here = () => JSON.stringify(shownPlace());

/** Asks for all that is in doubt. For the moment when the hub has answered something else. */
export function settleDoubts() {
  for (const [place, doubt] of doubts) if (place.startsWith(here())) doubt.ask().catch(() => {});
}

function leaveInDoubt<Answer>(place: string, words: string, find: () => Promise<Answer | undefined>): Doubt<Answer> {
  let settle!: (answer?: Answer) => void;
  const outcome = new Promise<Answer | undefined>((resolve) => (settle = resolve));
  const end = (answer?: Answer) => {
    doubts.delete(place);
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
  const doubt = { words, outcome, ask };
  doubts.set(place, doubt);
  return doubt;
}

/** Fails when the hub has not answered in time. */
function inTime<Answer>(ask: (signal: AbortSignal) => Promise<Answer>): Promise<Answer> {
  const stop = new AbortController();
  const timer = setTimeout(() => stop.abort(), CHECK_MS);
  const late = new Promise<never>((_answer, fail) => stop.signal.addEventListener('abort', () => fail(stop.signal)));
  return Promise.race([ask(stop.signal), late]).finally(() => clearTimeout(timer));
}

let lastCheck: Promise<unknown> = Promise.resolve();

/** Checks go side by side and end in turn: what failed comes back to the person in the order in which it went. */
async function inTurn<Answer>(check: Promise<Answer>): Promise<Answer> {
  lastCheck = Promise.allSettled([check, lastCheck]);
  await lastCheck;
  return check;
}

export async function postOnce<Answer, Known>(
  { place: name, known, find }: Arrival<Answer, Known>,
  words: unknown,
  post: () => Promise<Answer>,
): Promise<Answer> {
  const place = here() + name;
  const text = JSON.stringify(words);
  const doubt = doubts.get(place);
  const earlier = (await doubt?.ask()) as Answer | undefined;
  if (earlier !== undefined && doubt?.words === text) return earlier;

  const before = await knownOrNothing(known);
  try {
    return await post();
  } catch (error) {
    if (isRefusal(error) || hasReached(error) || before === undefined) throw error;
    try {
      const found = await inTurn(inTime((signal) => find(before, signal)));
      if (found !== undefined) return found;
    } catch {
      doubtsOfErrors.set(
        error as object,
        leaveInDoubt(place, text, () => find(before)),
      );
    }
    throw error;
  }
}

/** Without a network nothing has to go. A hub that shows nothing may still take something: it goes unwatched. */
async function knownOrNothing<Known>(known: () => Known | Promise<Known>) {
  try {
    return await known();
  } catch (error) {
    if (hasStatus(error, 0)) throw error;
    return undefined;
  }
}
