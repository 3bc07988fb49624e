// What was posted may have arrived although its answer is lost. Before it counts as failed, and before anything else goes to
// the same place, the hub is asked for it: nobody should find it there twice, and no agent should do the same work twice.
import type { FetchQueryOptions, QueryClient, QueryKey } from '@tanstack/react-query';
import { hashKey } from '@tanstack/react-query';

import { inTime } from '@/lib/in-time';

import { ApiError, isLastWord, isRefusal, isWithoutRecord } from './client/api-error';
import type { KeptPost } from './kept-posts';
import { forgetPost, keepPost, leftPosts } from './kept-posts';
import { here, placeNamed, stillHere } from './shown-place';

/** How long the hub is asked before the person hears of a failure. */
const CHECK_MS = 5000;

export interface Arrival<Answer, Known = unknown> {
  /** The place to which the post goes. */
  place: string;
  /** What was there before the post, fit for JSON. Read from the hub when the phone doesn't know: it tells old from new. */
  known: () => Known | Promise<Known>;
  /** Looks for the post among what has come to the place since. */
  find: (known: Known, signal?: AbortSignal) => Promise<Answer | undefined>;
  /**
   * Looks for the post in the cache: whatever the app reads may show that the post has arrived, while its answer is
   * still missing. Leave it out for posts that cannot be told from others by their words.
   */
  seen?: (known: Known) => Answer | undefined;
  /**
   * The post settles something that is there already. Nobody finds the words of such a post in a box after a restart, so
   * it is forgotten with the app's end, and the next one is another one.
   */
  settles?: true;
}

/** What `find` gives for a call that has no answer. */
export const ARRIVED = null as unknown as void;

export async function readAnew<Data, Key extends QueryKey>(
  client: QueryClient,
  query: FetchQueryOptions<Data, Error, Data, Key>,
) {
  // A read that is on its way now may have begun before the post.
  await client.cancelQueries({ queryKey: query.queryKey, exact: true });
  return client.fetchQuery({ ...query, staleTime: 0, retry: false });
}

/**
 * How a post is found that joins a list which the app reads: by the item that was not there before and for which `isIt`
 * is true.
 */
export const newIn = <Item extends { id: string }, Key extends QueryKey>(
  client: QueryClient,
  list: FetchQueryOptions<Item[], Error, Item[], Key>,
  isIt: (item: Item) => boolean,
): Arrival<Item, string[]> => ({
  place: hashKey(list.queryKey),
  known: async () => (await client.ensureQueryData(list)).map(({ id }) => id),
  async find(known) {
    const now = await readAnew(client, list);
    return now.find((item) => isIt(item) && !known.includes(item.id));
  },
});

/**
 * How a post is found that changes something which is there already: by what the hub now says about it. `says` gives
 * the answer, or nothing while everything is as it was.
 */
export const nowSays = <Data, Answer, Key extends QueryKey>(
  client: QueryClient,
  query: FetchQueryOptions<Data, Error, Data, Key>,
  says: (data: Data) => Answer | undefined,
): Arrival<Answer, null> => ({
  place: `state of ${hashKey(query.queryKey)}`,
  settles: true,
  known: () => null,
  find: async () => says(await readAnew(client, query)),
});

/** A post of which nobody knows yet whether it arrived. */
export interface Doubt<Answer = unknown> {
  /** Resolves when the hub has told what became of the post: with the answer, or with nothing when it never arrived. */
  outcome: Promise<Answer | undefined>;
  /** Asks the hub now. Fails when it cannot be reached. */
  ask: () => Promise<Answer | undefined>;
  /** Forgets the doubt. */
  drop: () => void;
}

const doubts = new Map<KeptPost, Doubt>();
const doubtsOfErrors = new WeakMap<object, Doubt>();

/** The doubt that a failure leaves behind. Without one the post has surely not arrived. */
export const doubtOf = (error: unknown) => doubtsOfErrors.get(error as object);

/** Calls `then` with the answer when it turns out that the failed post has arrived after all. */
export const whenArrived = <Answer>(error: unknown, then: (answer: Answer) => void) =>
  void doubtOf(error)?.outcome.then((answer) => answer !== undefined && then(answer as Answer));

/** Asks for all posts that are in doubt. Call it when the hub has answered something else, and so can be reached. */
export function settleDoubts() {
  for (const [{ place }, doubt] of doubts) if (place.startsWith(here())) doubt.ask().catch(() => {});
}

/** The same for one place, before something goes there in another way. Throws when the hub cannot be reached. */
export const settleDoubtsAt = (name: string) =>
  Promise.all([...doubts].map(([{ place }, doubt]) => place === here() + name && doubt.ask()));

/**
 * For words that go another way while they are in doubt: gives what the place held before them. Whoever takes them over
 * looks for them by that, and drops the doubt.
 */
export function doubtAt<Known, Words>(name: string, isIt: (words: Words) => boolean) {
  for (const [{ place, words, before }, { drop }] of doubts)
    if (place === here() + name && isIt(JSON.parse(words))) return { before: before as Known, drop };
  return undefined;
}

/** Functions that each look in the cache for one post, which is on its way or in doubt. */
const lookouts = new Set<() => void>();

/** Looks for all such posts whenever the app has read something. Call it once for a cache. */
export const lookForPosts = (client: QueryClient) =>
  client.getQueryCache().subscribe((event) => {
    if (event.type === 'updated' && event.action.type === 'success') lookouts.forEach((look) => look());
  });

/** Follows a post until it is known what became of it. `end` takes the answer, or nothing when it never arrived. */
function follow<Answer, Known>(post: KeptPost, { find, seen, settles }: Arrival<Answer, Known>) {
  const began = here();
  const known = post.before as Known;
  const stop = new AbortController();
  let settle!: (answer?: Answer) => void;
  const outcome = new Promise<Answer | undefined>((resolve) => (settle = resolve));
  function end(answer?: Answer) {
    lookouts.delete(look);
    doubts.delete(post);
    forgetPost(post);
    stop.abort();
    settle(answer);
    return answer;
  }
  function look() {
    const answer = began === here() ? seen?.(known) : undefined;
    if (answer !== undefined) end(answer);
  }

  async function search() {
    stillHere(began);
    // If somebody else is shown by the end, what they can see there says nothing about the post.
    return find(known, stop.signal).finally(() => stillHere(began));
  }
  let asking: Promise<Answer | undefined> | undefined;
  let askedAt = 0;
  function ask() {
    // A request that has waited for so long may hang, while the hub answers others.
    if (!asking || Date.now() - askedAt > CHECK_MS) {
      askedAt = Date.now();
      asking = search().then(end, (error: unknown) => {
        asking = undefined;
        // The person may no longer look there, and so cannot find the post there twice.
        if (isLastWord(error)) return end();
        throw error;
      });
    }
    return Promise.race([outcome, asking]);
  }

  function leaveInDoubt(): Doubt<Answer> {
    const doubt = { outcome, ask, drop: () => void end() };
    doubts.set(post, doubt);
    return doubt;
  }

  if (!settles) keepPost(post);
  lookouts.add(look);
  return { outcome, leaveInDoubt, end };
}

/** What the person who is shown had posted when the app ended, and where. */
export const postsLeftHere = () =>
  leftPosts()
    .filter(({ place }) => place.startsWith(here()))
    .map(({ place, words }) => ({ place: place.slice(here().length), words: JSON.parse(words) as unknown }));

/** The doubt in which the end of the app has left a post. */
export function doubtLeft<Answer, Known>(arrival: Arrival<Answer, Known>, words: unknown) {
  const text = JSON.stringify(words);
  const post = leftPosts().find((one) => one.place === here() + arrival.place && one.words === text);
  return post && follow(post, arrival).leaveInDoubt();
}

export async function postOnce<Answer, Known>(
  arrival: Arrival<Answer, Known>,
  words: unknown,
  post: () => Promise<Answer>,
): Promise<Answer> {
  await placeNamed();
  const began = here();
  const place = began + arrival.place;
  const text = JSON.stringify(words);
  doubtLeft(arrival, words);
  for (const [earlier, doubt] of doubts) {
    if (earlier.place !== place) continue;
    const isThis = earlier.words === text;
    const answer = await inTime(doubt.ask(), CHECK_MS).catch((reason: Error) => {
      const error = notSent(reason);
      if (isThis) doubtsOfErrors.set(error, doubt);
      throw error;
    });
    if (answer !== undefined && isThis) return answer as Answer;
  }

  const before = await knownOrNothing(arrival.known);
  stillHere(began);
  const send = () => post().catch(disbelieve);
  if (before === undefined) return send();
  const { outcome, leaveInDoubt, end } = follow({ place, words: text, before }, arrival);
  try {
    const answer = await Promise.race([send(), outcome as Promise<Answer>]);
    end();
    return answer;
  } catch (error) {
    if (isRefusal(error)) {
      end();
      throw error;
    }
    const doubt = leaveInDoubt();
    try {
      const found = await inTime(doubt.ask(), CHECK_MS);
      if (found !== undefined) return found;
    } catch {
      doubtsOfErrors.set(error as object, doubt);
    }
    throw error;
  }
}

/**
 * The sign-in page of a network may have answered in the hub's place. An answer without the record counts only if the
 * post is found.
 */
function disbelieve(error: unknown): never {
  throw isWithoutRecord(error) ? new ApiError(error.status, 'unknown', error.message) : error;
}

/**
 * What the place holds before the post. When the hub cannot say, this throws, and the post does not go: it might go
 * twice. Somebody who may add to a place but not read it posts without this look.
 */
async function knownOrNothing<Known>(known: () => Known | Promise<Known>) {
  try {
    return await known();
  } catch (error) {
    if (isLastWord(error)) return undefined;
    throw notSent(error as Error);
  }
}

/** A failed read keeps a post from going. As an error of a read, its notice would offer to read again, and send nothing. */
const notSent = ({ status = 0, code = 'network', message }: Partial<ApiError>) => new ApiError(status, code, message!);
