// A change that was begun under another account or company touches neither the cache nor the toasts: its rollback would
// put one company's data into another's lists.
import type { MutationFunctionContext, MutationOptions } from '@tanstack/react-query';

/** Counts how often the app has left an account or a company. */
let place = 0;

export const leavePlace = () => void (place += 1);

/** The `meta` of a change that itself leads to another account or company, and goes on there. */
export const LEADS_ELSEWHERE = { leadsElsewhere: true };

export type AnyChange = MutationOptions<any, any, any, any>;

const begunIn = new WeakMap<MutationFunctionContext, number>();
const strayErrors = new WeakSet<object>();

export const noteBegun = (change: MutationFunctionContext) => void begunIn.set(change, place);

const isStray = (change: MutationFunctionContext) => begunIn.get(change) !== place && !change.meta?.leadsElsewhere;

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
