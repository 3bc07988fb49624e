// The signals with which a composer tells the others that its person types.
import { api } from '@/core/hub/client/api';
import { pathOf } from '@/core/hub/client/path-of';

/** The least time between two signals of one composer. */
export const TYPING_EVERY_MS = 3000;

const onTheirWay = new Set<string>();

/**
 * Sends one signal. Nobody waits for the answer, and a signal that gets lost does no harm. While one is on its way there is
 * no other: it would have to wait, and tell of somebody who has long stopped.
 */
export function sendTyping(channel: string, threadRootId?: string) {
  if (onTheirWay.has(channel)) return;
  onTheirWay.add(channel);
  const body = threadRootId ? { thread_root_id: threadRootId } : {};
  api
    .POST('/channels/{id}/typing', { ...pathOf(channel), body })
    .catch(() => {})
    .finally(() => onTheirWay.delete(channel));
}

/** Gives a function for each new text of a composer, which calls `send` now and then while somebody writes. */
export function typingSender(send: () => void, clock: () => number = Date.now) {
  let last = -Infinity;
  return (text: string) => {
    if (text.trim() === '') return;
    const now = clock();
    if (now - last < TYPING_EVERY_MS) return;
    last = now;
    send();
  };
}
