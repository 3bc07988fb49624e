// The one way in which screens change data on the hub. What must follow a change stands in its hook: callbacks given to
// `mutate` are dropped when the screen closes.
import type { MutationKey, QueryClient, QueryKey } from '@tanstack/react-query';
import { useEffect } from 'react';

import type { CallResult } from '@/core/hub/client/api';
import { unwrap } from '@/core/hub/client/api';
import { isWithoutRecord } from '@/core/hub/client/api-error';
import { inTime } from '@/lib/in-time';

import type { Arrival } from './arrival';
import type { Origin } from './own-mutation';
import { originOf, useOwnMutation } from './own-mutation';
import { postOnce } from './post-once';
import { whenArrived } from './posts';
import { tellIfUnheard } from './unheard-failures';

/**
 * The request, made from what the mutation is called with. Most can be made twice without harm, and are made again when
 * their answer is lost. A POST can't: it says how the hub is asked for what it made, or in a few words why there is nothing
 * to look for. A change of several requests is a function of its own, and takes care of each: `once` is `postOnce` for it.
 */
export type Sending<Answer, Call = void> =
  | { send: (call: Call) => Promise<CallResult<Answer> & { error?: undefined }>; arrival?: undefined }
  | {
      send: (call: Call) => Promise<CallResult<Answer>>;
      arrival: string | ((client: QueryClient, call: Call) => Arrival<Answer, any>);
    }
  | { run: (call: Call, client: QueryClient, once: Once) => Promise<Answer> };

type Once = <Made, Known>(arrival: Arrival<Made, Known>, words: unknown, send: () => Promise<Made>) => Promise<Made>;

export type Change<Answer, Call> = Sending<Answer, Call> & {
  /**
   * The first words of the toast that tells a failure when no notice shows it: "Comment not posted". null for a failure
   * that nobody needs to hear of.
   */
  failure?: string | null;
  /** After success and before the refresh: the place to put the answer into the cache. */
  onSuccess?: (answer: Answer, call: Call, client: QueryClient) => void;
  /** The keys that the change makes stale. They are read again after a failure too: the hub may have another state. */
  refresh?: QueryKey[] | ((call: Call, client: QueryClient) => QueryKey[]);
  /** The change stays pending until what is on show has been fetched again, for a while. False lets that run on its own. */
  wait?: boolean;
  /** Finds the change while it is on its way, for reads that must not take back what it shows: see `callsUnderWay`. */
  key?: MutationKey;
  /** The cache forgets what was sent and answered as soon as the change is reset or its screen unmounts. */
  secret?: boolean;
};

/** How long a change waits for what it has made stale. */
const REFRESH_MS = 5000;

const withoutRecord = new WeakSet<object>();

export function useChange<Answer, Call = void>(change: Change<Answer, Call>) {
  const { failure = 'Not saved', onSuccess, refresh = [], wait = true, key, secret = false } = change;
  const refreshAfter = (client: QueryClient, call: Call) =>
    refreshKeys(client, typeof refresh === 'function' ? refresh(call, client) : refresh);

  const mutation = useOwnMutation({
    ...(secret && { gcTime: 0 }),
    mutationKey: key,
    mutationFn: (call: Call, context) =>
      carryOut(change, call, context.client, originOf(context)).catch((error: unknown) => {
        if (!isWithoutRecord(error)) throw error;
        // The change is done. What the screen shows stays until it has been read again.
        withoutRecord.add(context);
        return undefined as Answer;
      }),
    onSuccess(answer, call, _marks, context) {
      if (!withoutRecord.has(context)) onSuccess?.(answer, call, context.client);
    },
    onError(error, call, _marks, { client }) {
      if (failure !== null) tellIfUnheard(failure, error);
      whenArrived<Answer>(error, (answer) => {
        onSuccess?.(answer, call, client);
        void refreshAfter(client, call);
      });
    },
    async onSettled(_answer, error, call, _marks, { client }) {
      const refreshed = refreshAfter(client, call);
      // The change is done, even if the hub does not answer what is read next.
      if (wait && !error) await inTime(refreshed, REFRESH_MS).catch(() => {});
    },
  });

  // When a change turns out to have arrived after all, its error goes.
  const { error, reset } = mutation;
  useEffect(() => {
    let shown = true;
    whenArrived(error, () => shown && reset());
    return () => void (shown = false);
  }, [error, reset]);
  return mutation;
}

function carryOut<Answer, Call>(
  sending: Sending<Answer, Call>,
  call: Call,
  client: QueryClient,
  origin: Origin | undefined,
): Promise<Answer> {
  const once: Once = (arrival, words, send) => postOnce(arrival, words, send, origin);
  if ('run' in sending) return sending.run(call, client, once);
  const { send, arrival } = sending;
  const change = () => unwrap(send(call));
  return typeof arrival === 'function' ? once(arrival(client, call), call, change) : change();
}

export const refreshKeys = (client: QueryClient, keys: QueryKey[]) =>
  Promise.all(keys.map((queryKey) => client.invalidateQueries({ queryKey })));
