// How the hub is asked whether a post has arrived. Each area says it for what it posts: `newIn` for what joins a list,
// `nowSays` and `nowHas` for what changes something, and an `arrivals.ts` for the rest.
import type { FetchQueryOptions, QueryClient, QueryKey } from '@tanstack/react-query';
import { hashKey } from '@tanstack/react-query';

import { unreachable } from '@/core/hub/client/api-error';
import { hubNow } from '@/core/hub/client/hub-clock';

/** The name of a kind of arrival, and what one is made of. */
export type Recipe = [name: string, ...of: unknown[]];

export interface Arrival<Answer, Known = unknown> {
  /** Where the post goes. */
  address: string;
  /**
   * What was there before the post, fit for JSON. Read from the hub when the phone doesn't know: it tells old from new. Without
   * it the post goes all the same, and is not looked for.
   */
  known: () => Known | Promise<Known>;
  /** Looks for the post among what has come to the address since. */
  find: (known: Known, signal?: AbortSignal) => Promise<Answer | undefined>;
  /**
   * Looks for the post in the cache: whatever the app reads may show that the post has arrived, while its answer is
   * still missing. Leave it out for posts that cannot be told from others by their words.
   */
  seen?: (known: Known) => Answer | undefined;
  /** Follows each arrival, also one that is found only after the app's end. */
  arrived?(answer: Answer): void;
  /**
   * How the next run of the app makes this anew, to ask for a post that the app's end has left behind: see `lasting`.
   * Without it the post is forgotten with the app's end. That is right for what only settles something: nobody finds its
   * words in a box, and the next one is another one.
   */
  recipe?: Recipe;
}

const kinds = new Map<string, (client: QueryClient, ...of: any[]) => Arrival<any, any>>();

/** For a post with somebody's words, or that makes an agent work. What it is made of has to fit into JSON. */
export function lasting<Of extends unknown[], Answer, Known>(
  name: string,
  make: (client: QueryClient, ...of: Of) => Arrival<Answer, Known>,
) {
  kinds.set(name, make);
  return (client: QueryClient, ...of: Of): Arrival<Answer, Known> => ({
    ...make(client, ...of),
    recipe: [name, ...of],
  });
}

/** Undefined until the file of the kind has been read. */
export function arrivalAgain(client: QueryClient, [name, ...of]: Recipe): Arrival<any, any> | undefined {
  const make = kinds.get(name);
  return make && { ...make(client, ...of), recipe: [name, ...of] };
}

/** What `find` gives for a call that has no answer. */
export const ARRIVED = null as unknown as void;

/**
 * What an address holds before a post. It is read again if something has changed there since the phone has read it: what
 * came meanwhile would pass for the post.
 */
export const knownOf = <Data, Key extends QueryKey>(
  client: QueryClient,
  query: FetchQueryOptions<Data, Error, Data, Key>,
) => client.fetchQuery({ ...query, staleTime: Infinity });

const CLOCK_ERROR_MS = 2000;

/** The same for records with a time, without a read: the post is newer than all that the phone has read, and than now. */
export function knownUntil(known: { created_at: string }[] = []) {
  const justNow = new Date(hubNow() - CLOCK_ERROR_MS).toISOString();
  return known.reduce((newest, { created_at }) => (created_at > newest ? created_at : newest), justNow);
}

export async function readAnew<Data, Key extends QueryKey>(
  client: QueryClient,
  query: FetchQueryOptions<Data, Error, Data, Key>,
) {
  // A read that is on its way now may have begun before the post.
  await client.cancelQueries({ queryKey: query.queryKey, exact: true });
  const reads = () => client.getQueryState(query.queryKey)?.dataUpdateCount ?? 0;
  const before = reads();
  const read = () => client.fetchQuery({ ...query, staleTime: 0, retry: false });
  // Whoever cancels this read, as a refresh does, makes it give what was there before.
  const first = await read();
  const data = reads() === before ? await read() : first;
  if (reads() === before) throw unreachable();
  return data;
}

/**
 * How a post is found that joins a list which the app reads: by the item that was not there before and for which `isIt`
 * is true.
 */
export const newAmong = <Data, Item extends { id: string }, Key extends QueryKey>(
  client: QueryClient,
  query: FetchQueryOptions<Data, Error, Data, Key>,
  itemsOf: (data: Data) => Item[],
  isIt: (item: Item) => boolean,
): Arrival<Item, string[]> => ({
  address: hashKey(query.queryKey),
  known: async () => itemsOf(await knownOf(client, query)).map(({ id }) => id),
  async find(known) {
    const now = itemsOf(await readAnew(client, query));
    return now.find((item) => isIt(item) && !known.includes(item.id));
  },
});

export const newIn = <Item extends { id: string }, Key extends QueryKey>(
  client: QueryClient,
  list: FetchQueryOptions<Item[], Error, Item[], Key>,
  isIt: (item: Item) => boolean,
) => newAmong(client, list, (items) => items, isIt);

/**
 * How a post is found that changes something which is there already: by what the hub now says about it. `says` gives
 * the answer, or nothing while everything is as it was.
 */
export const nowSays = <Data, Answer, Key extends QueryKey>(
  client: QueryClient,
  query: FetchQueryOptions<Data, Error, Data, Key>,
  says: (data: Data) => Answer | undefined,
): Arrival<Answer, null> => ({
  address: `state of ${hashKey(query.queryKey)}`,
  known: () => null,
  find: async () => says(await readAnew(client, query)),
});

/** The same for a change of a record: it has arrived when the record says all that the change sets. null clears a field. */
export const nowHas = <Data extends object, Key extends QueryKey>(
  client: QueryClient,
  query: FetchQueryOptions<Data, Error, Data, Key>,
  changesOf: (record: Data) => object,
) =>
  nowSays(client, query, (record) => {
    const isSet = ([field, value]: [string, unknown]) => hashKey([value]) === hashKey([record[field as keyof Data]]);
    return Object.entries(changesOf(record)).every(isSet) ? record : undefined;
  });
