// What a person gathers for the next message of a session: quotes, picked page elements, review comments.
// It waits here until a message has taken it. Where the platform has web storage it outlives a reload; the phone has none.
import { useSyncExternalStore } from 'react';

import { listOf } from '@/lib/wire-data';
import { randomUUID } from '@/platform/random';
import { scopedKey, shownAccount, webStorage } from '@/platform/shown-account';

/** `read` gives an item from its stored form, undefined when it is none. */
export function pendingStore<Item extends { id: string }>(name: string, read: (stored: unknown) => Item | undefined) {
  const lists = new Map<string, Item[]>();
  /** The items that a message on its way carries. No other message takes them. */
  const inFlight = new Set<string>();
  const listeners = new Set<() => void>();

  const keyOf = (session: string) => scopedKey(`orvane.${name}.${session}`);

  /** The key names the account, so that nothing that one person gathered travels with another's message. */
  const listKey = (session: string) => `${shownAccount()} ${keyOf(session)}`;

  function load(key: string): Item[] {
    try {
      const stored: unknown = JSON.parse(webStorage()?.getItem(key) ?? '[]');
      return listOf(stored).flatMap((item) => read(item) ?? []);
    } catch {
      return [];
    }
  }

  function save(key: string, items: Item[]) {
    try {
      if (items.length === 0) webStorage()?.removeItem(key);
      else webStorage()?.setItem(key, JSON.stringify(items));
    } catch {
      // Without storage the list in memory is enough.
    }
  }

  /** Gives the same list until something in it changes. */
  function itemsOf(session: string): Item[] {
    const items = lists.get(listKey(session)) ?? load(keyOf(session));
    lists.set(listKey(session), items);
    return items;
  }

  function change(session: string, edit: (items: Item[]) => Item[]) {
    const items = edit(itemsOf(session));
    lists.set(listKey(session), items);
    save(keyOf(session), items);
    for (const listener of [...listeners]) listener();
  }

  function subscribe(listener: () => void) {
    listeners.add(listener);
    return () => void listeners.delete(listener);
  }

  const withId = (item: Omit<Item, 'id'>) => ({ ...item, id: randomUUID() }) as Item;
  const free = (session: string) => itemsOf(session).filter((item) => !inFlight.has(item.id));
  const removeAll = (session: string, gone: Item[]) =>
    change(session, (items) => items.filter((item) => !gone.some(({ id }) => id === item.id)));

  return {
    itemsOf,
    change,
    subscribe,

    useItems: (session: string) => useSyncExternalStore(subscribe, () => itemsOf(session)),

    add(session: string, item: Omit<Item, 'id'>): Item {
      const added = withId(item);
      change(session, (items) => [...items, added]);
      return added;
    },

    remove: (session: string, id: string) => change(session, (items) => items.filter((item) => item.id !== id)),

    /** Takes out the items that no message on its way carries. */
    take(session: string): Item[] {
      const taken = free(session);
      if (taken.length > 0) removeAll(session, taken);
      return taken;
    },

    /** Sends a message with what waits for it. Only what the message carried is removed, and only once it arrived. */
    async sendWith<Answer>(session: string, send: (items: Item[]) => Promise<Answer>): Promise<Answer> {
      const carried = free(session);
      if (carried.length === 0) return send(carried);
      for (const { id } of carried) inFlight.add(id);
      try {
        const answer = await send(carried);
        removeAll(session, carried);
        return answer;
      } finally {
        for (const { id } of carried) inFlight.delete(id);
      }
    },
  };
}
