// A read that failed keeps its error until the hub has answered it. Wherever that error is shown, the read can be tried
// again.
import type { Query, QueryClient } from '@tanstack/react-query';
import { focusManager } from '@tanstack/react-query';

import { hasStatus, isRefusal } from '@/core/hub/client/api-error';

import { isHubLost, isHubSilent } from './lost-hub';

const readErrors = new WeakSet<object>();

/** The error is one of a read, and not of a change. */
export const isOfRead = (error: unknown) => readErrors.has(Object(error));

const overOldData = new WeakSet<object>();

/** The phone has lost the hub, while the screen shows what was read before. One line tells that for the whole app. */
export const isToldAsLoss = (error: unknown) => overOldData.has(Object(error));

const hasFailed = ({ state }: Query<any, any, any, any>) => state.status === 'error';

/**
 * A failure that may pass by itself. While the hub is lost, what the screen has from before can wait: all of it is read again
 * with the next live socket.
 */
const mayPass = (query: Query<any, any, any, any>) =>
  hasFailed(query) &&
  !isRefusal(query.state.error) &&
  !(isHubLost() && isToldAsLoss(query.state.error)) &&
  !query.meta?.retriedByHand;

/** Reads anew whatever a screen needs and could not read. */
export const retryFailedReads = (client: QueryClient) =>
  client.refetchQueries({ type: 'active', predicate: hasFailed });

const CALM_PACE_MS = 7000;

/**
 * Reads anew without a press, while the app is in front and the hub is not known to be away. Not every failure has a notice: a
 * list may only lack the names that belong in it. What the hub has refused is left alone, and so is a read that is on its way.
 */
export function retryPassingFailures(client: QueryClient) {
  let next: ReturnType<typeof setTimeout> | undefined;
  function retry() {
    next = undefined;
    if (!focusManager.isFocused() || isHubSilent()) wait();
    else void client.refetchQueries({ type: 'active', predicate: mayPass }, { cancelRefetch: false });
  }
  const wait = () => void (next ??= setTimeout(retry, CALM_PACE_MS));
  client.getQueryCache().subscribe((event) => event.type === 'updated' && event.action.type === 'error' && wait());
}

/**
 * Keeps the failure of a first read while the read is tried again. The query library forgets it at once, and screens would
 * change to their loading look and back with every try.
 */
export function keepFailuresTold(client: QueryClient) {
  const told = new WeakMap<Query, Error>();
  client.getQueryCache().subscribe((event) => {
    const { query } = event;
    if (event.type === 'observerRemoved' && query.getObserversCount() === 0) told.delete(query);
    if (event.type !== 'updated') return;
    const error = told.get(query);
    if (event.action.type === 'error') {
      told.set(query, event.action.error);
      readErrors.add(event.action.error);
      if (query.state.data !== undefined && hasStatus(event.action.error, 0)) overOldData.add(event.action.error);
    } else if (event.action.type !== 'fetch') {
      if (query.state.error === null) told.delete(query);
    } else if (error && query.state.data === undefined) {
      query.setState({ error, status: 'error' });
    }
  });
}
