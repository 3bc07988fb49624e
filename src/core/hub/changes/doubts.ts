// Posts of which nobody knows yet whether they arrived.
import type { QueryClient } from '@tanstack/react-query';

import { isLastWord } from '@/core/hub/client/api-error';
import { here, stillHere } from '@/core/hub/shown-place';

import type { Arrival } from './arrival';
import type { KeptPost } from './kept-posts';
import { forgetPost, keepPost } from './kept-posts';

/** A request that has waited for so long may hang, while the hub answers others. */
export const CHECK_MS = 5000;

export interface Doubt<Answer = unknown> {
  /** Resolves when it is known what became of the post: with the answer, or with nothing when it never arrived. */
  outcome: Promise<Answer | undefined>;
  /** Asks the hub now. Fails when it cannot be reached. */
  ask: () => Promise<Answer | undefined>;
  /** Asks no longer, because the answer has come, or because somebody else looks for the post. */
  end: () => void;
}

export const doubts = new Map<KeptPost, Doubt>();
const doubtsOfErrors = new WeakMap<object, Doubt>();

export const noteDoubt = (error: unknown, doubt: Doubt) => void doubtsOfErrors.set(error as object, doubt);

/** The doubt that a failure leaves behind. Without one the post has surely not arrived. */
export const doubtOf = (error: unknown) => doubtsOfErrors.get(error as object);

/** Calls `then` with the answer when it turns out that the failed post has arrived after all. */
export const whenArrived = <Answer>(error: unknown, then: (answer: Answer) => void) =>
  void doubtOf(error)?.outcome.then((answer) => answer !== undefined && then(answer as Answer));

/** Asks for all posts that are in doubt: the hub has answered something else, and so can be reached. */
export function settleDoubts() {
  for (const [{ place }, doubt] of doubts) if (place.startsWith(here())) doubt.ask().catch(() => {});
}

/** The same for one place, before something goes there in another way. Throws when the hub cannot be reached. */
export const settleDoubtsAt = (name: string) =>
  Promise.all([...doubts].map(([{ place }, doubt]) => place === here() + name && doubt.ask()));

/**
 * For words that go another way while they are in doubt: gives what the place held before them. Whoever takes them over
 * looks for them by that, and ends the doubt.
 */
export function doubtAt<Known, Words>(name: string, isIt: (words: Words) => boolean) {
  for (const [{ place, words, before }, { end }] of doubts)
    if (place === here() + name && isIt(JSON.parse(words))) return { before: before as Known, end };
  return undefined;
}

/** Functions that each look in the cache for one post, which is on its way or in doubt. */
const lookouts = new Set<() => void>();

/** Looks for posts in all that the app reads, and asks for them when the hub has answered. Call it once for a cache. */
export const lookForPosts = (client: QueryClient) =>
  client.getQueryCache().subscribe((event) => {
    if (event.type !== 'updated' || event.action.type !== 'success') return;
    lookouts.forEach((look) => look());
    if (!event.action.manual) settleDoubts();
  });

/** Follows a post from its beginning until it is known what became of it. */
export function follow<Answer, Known>(post: KeptPost, { find, seen, settles }: Arrival<Answer, Known>): Doubt<Answer> {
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

  if (!settles) keepPost(post);
  lookouts.add(look);
  return { outcome, ask, end: () => void end() };
}

/** The end of the app has left this post in doubt: see `leftPosts`. */
export function doubtLeft<Answer, Known>(post: KeptPost, arrival: Arrival<Answer, Known>) {
  const doubt = follow(post, arrival);
  doubts.set(post, doubt);
  return doubt;
}
