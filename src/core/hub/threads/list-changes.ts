// Changes of one session in a list that the phone holds, until the hub's own list comes.
import type { QueryClient } from '@tanstack/react-query';

import { callsUnderWay } from '@/core/hub/changes/calls-under-way';
import type { Thread } from '@/core/session/thread';

import type { ThreadChange } from './records';

/** The key of the mutations whose changes the lists show before the hub has them. */
export const LIST_CHANGE = ['thread-list-change'];

export interface ListChange {
  /** The id of the session. */
  id: string;
  body: ThreadChange;
}

export const withChangesUnderWay = (client: QueryClient, list: Thread[]) =>
  callsUnderWay<ListChange>(client, LIST_CHANGE).reduce(
    (threads, { id, body }) => applyPatch(threads, id, body, new Date()),
    list,
  );

export function applyPatch(list: Thread[], id: string, change: ThreadChange, now: Date): Thread[] {
  if (!list.some((thread) => thread.id === id)) return list;
  if (change.archived) return list.filter((thread) => thread.id !== id);
  return list.map((thread) => (thread.id === id ? changed(thread, change, now) : thread));
}

function changed(thread: Thread, { pinned, settled, unread, snoozed_until }: ThreadChange, now: Date): Thread {
  const since = (on: boolean) => (on ? now.toISOString() : undefined);
  return {
    ...thread,
    ...(pinned !== undefined && { pinned_at: since(pinned) }),
    ...(settled !== undefined && { settled_at: since(settled) }),
    ...(unread !== undefined && { unread }),
    ...(snoozed_until !== undefined && {
      snoozed_until: Date.parse(snoozed_until) > now.getTime() ? snoozed_until : undefined,
    }),
  };
}

/** A session as it stood in a list, or a conversation of mails, and its place there. */
export interface PlaceInList<Listed> {
  thread: Listed;
  index: number;
}

export function placeIn<Listed extends { id: string }>(list: Listed[] | undefined, id: string) {
  const index = list?.findIndex((thread) => thread.id === id) ?? -1;
  const thread = list?.[index];
  return thread && { thread, index };
}

/** The rest of the list stays as it is now: other changes may be under way. */
export function putBack<Listed extends { id: string }>(list: Listed[], { thread, index }: PlaceInList<Listed>) {
  if (list.some(({ id }) => id === thread.id)) return list.map((each) => (each.id === thread.id ? thread : each));
  return [...list.slice(0, index), thread, ...list.slice(index)];
}
