// Whose data is on show. A change that was begun under another account or company touches neither the cache nor the
// toasts. Otherwise, when it failed, it would put one company's data back into another's lists.
import type { MutationFunctionContext, MutationOptions, QueryClient } from '@tanstack/react-query';
import { hashKey } from '@tanstack/react-query';
import { createStore, useStore } from 'zustand';

import { ApiError } from '@/core/hub/client/api-error';
import type { MeRecord } from '@/core/hub/people/records';
import { queryKeys } from '@/core/hub/query-keys';
import { inTime } from '@/lib/in-time';

export interface ShownPlace {
  /** The person's id, the same in every company. */
  person: string;
  company: string;
}

/** `left` counts how often the app has left an account or a company. */
const shown = createStore<{ place: ShownPlace | null; left: number }>(() => ({ place: null, left: 0 }));

/** The person and the company that are shown; null while nobody is signed in, and until the hub has said who it is. */
export const shownPlace = () => shown.getState().place;
export const useShownPlace = () => useStore(shown, ({ place }) => place);
export const subscribeShownPlace = shown.subscribe;

/** The same as a text: two people on one phone may send the same words to the same place. */
export const here = () => JSON.stringify(shownPlace());

/** Throws when somebody else is shown by now, in whose name nothing may go that `began` before. */
export function stillHere(began: string) {
  if (began !== here()) throw new ApiError(0, 'elsewhere', 'The account changed before this was sent.');
}

const ME = hashKey(queryKeys.me);

/** Call it once for a cache. The person's record in that cache says who is shown. */
export function followShownPlace(client: QueryClient) {
  client.getQueryCache().subscribe((event) => {
    if (event.type !== 'updated' || event.action.type !== 'success' || event.query.queryHash !== ME) return;
    const { person_id, workspace } = event.query.state.data as Partial<MeRecord>;
    if (!person_id || !workspace) return;
    const now = shownPlace();
    if (now?.person === person_id && now.company === workspace.id) return;
    // The hub can take a session to another company by itself.
    shown.setState({ place: { person: person_id, company: workspace.id }, left: timesLeft() + Number(now !== null) });
  });
}

export const timesLeft = () => shown.getState().left;

/** As the key of a view: what somebody has typed or chosen in it is gone when another account or company is shown. */
export const useTimesLeft = () => useStore(shown, ({ left }) => left);

export const leavePlace = () => shown.setState({ place: null, left: timesLeft() + 1 });

/** Waits until the hub has said who is shown. Throws when the app goes on to another account or company first. */
export async function placeNamed(): Promise<void> {
  if (shownPlace()) return;
  const began = timesLeft();
  let stop = () => {};
  const named = new Promise<void>((resolve) => (stop = shown.subscribe(() => resolve())));
  await inTime(named).finally(stop);
  if (timesLeft() !== began) throw new Error('The account changed before this was sent.');
}

export type AnyChange = MutationOptions<any, any, any, any>;

const begunIn = new WeakMap<MutationFunctionContext, number>();
const strayErrors = new WeakSet<object>();

export const noteBegun = (change: MutationFunctionContext) => void begunIn.set(change, timesLeft());

const isStray = (change: MutationFunctionContext) => begunIn.get(change) !== timesLeft();

export function noteFailed(error: object, change: MutationFunctionContext) {
  if (isStray(change)) strayErrors.add(error);
}

/** The failure of a change from before the app went elsewhere. */
export const isFromElsewhere = (error: unknown) => error instanceof Error && strayErrors.has(error);

/** The options of a change, with callbacks that run only where it began. */
export function keptToPlace<Options extends AnyChange>(options: Options): Options {
  const kept = (callback?: (...args: never[]) => unknown) =>
    callback && ((...args: never[]) => (isStray(args.at(-1)!) ? undefined : callback(...args)));
  const { onSuccess, onError, onSettled } = options;
  return { ...options, onSuccess: kept(onSuccess), onError: kept(onError), onSettled: kept(onSettled) };
}
