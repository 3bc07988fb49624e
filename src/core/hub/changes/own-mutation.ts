// Whose a change is. It goes out for the account and the company that were shown when its screen was made, or not at all:
// whoever is shown by then neither gets it nor hears of it.
import type { MutationFunctionContext, MutationOptions } from '@tanstack/react-query';
import { useMutation } from '@tanstack/react-query';
import { useState } from 'react';

import { currentVisit, stillIn } from '@/core/hub/shown-place';
import { inTime } from '@/lib/in-time';

const errorsFromElsewhere = new WeakSet<object>();

/** The failure of a change from before the app went elsewhere. */
export const isFromElsewhere = (error: unknown) => errorsFromElsewhere.has(Object(error));

/** For a mutation of a screen. The few that sign in and out, or go elsewhere, are nobody's: they take `useMutation`. */
export function useOwnMutation<Answer, Call, Marks>(options: MutationOptions<Answer, Error, Call, Marks>) {
  const [visit] = useState(currentVisit);
  return useMutation(ownedBy(visit, options));
}

export function ownedBy<Answer, Call, Marks>(
  visit: number,
  options: MutationOptions<Answer, Error, Call, Marks>,
): MutationOptions<Answer, Error, Call, Marks> {
  const own = <Args extends unknown[], Result>(callback?: (...args: Args) => Result) =>
    callback && ((...args: Args) => (visit === currentVisit() ? callback(...args) : (undefined as Result)));
  return {
    ...options,
    mutationFn: (call, context) =>
      sendFor(visit, () => options.mutationFn!(call, context)).catch((error: Error) => {
        if (visit !== currentVisit()) errorsFromElsewhere.add(error);
        throw error;
      }),
    onMutate(call, context) {
      // Called in the press itself, as long as the cache of mutations has no `onMutate` of its own.
      if (pressed) origins.set(context, pressed);
      return own(options.onMutate)?.(call, context) as Marks;
    },
    onSuccess: own(options.onSuccess),
    onError: own(options.onError),
    onSettled: own(options.onSettled),
  };
}

/** Where words come from that are sent: the key of their box or form, and what stood in it. */
export interface Origin {
  key: string;
  sent: object;
}

/** Set while the press is carried out. */
let pressed: Origin | undefined;
const origins = new WeakMap<MutationFunctionContext, Origin>();

/**
 * What is posted by `send` knows where its words came from, also after the app's end. For that its mutation has to begin
 * before anything is waited for.
 */
export function sendWithOrigin<Result>(origin: Origin, send: () => Result): Result {
  pressed = origin;
  try {
    return send();
  } finally {
    pressed = undefined;
  }
}

export const originOf = (change: MutationFunctionContext) => origins.get(change);

const underWay = new Set<Promise<unknown>>();
let leaving: Promise<unknown> = Promise.resolve();

/** Sends something that belongs to a visit. */
export async function sendFor<Answer>(visit: number, send: () => Promise<Answer>): Promise<Answer> {
  await leaving;
  stillIn(visit);
  const answer = send();
  underWay.add(answer);
  return answer.finally(() => underWay.delete(answer));
}

/**
 * The hub carries out a change in the company that it finds when the change arrives. So the company is changed after
 * everything that is on its way, and nothing new goes out meanwhile.
 */
export function leaveAfterSending(leave: () => Promise<void>): Promise<void> {
  const left = leaving.then(async () => {
    await inTime(Promise.allSettled(underWay)).catch(() => {
      throw new Error('Something is still being sent. Try again in a moment.');
    });
    await leave();
  });
  leaving = left.catch(() => {});
  return left;
}
