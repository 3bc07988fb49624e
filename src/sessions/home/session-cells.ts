import type { Thread } from '@/core/session/thread';

/** A session as an item of a long list, with its place in the card that it shares with its neighbours. */
export interface SessionCell {
  kind: 'session';
  key: string;
  thread: Thread;
  first: boolean;
  last: boolean;
}

export const sessionCells = (threads: Thread[]): SessionCell[] =>
  threads.map((thread, place) => ({
    kind: 'session',
    key: thread.id,
    thread,
    first: place === 0,
    last: place === threads.length - 1,
  }));
