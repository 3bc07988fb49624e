import type { Thread } from '@/core/session/thread';
import type { CardPlace } from '@/ui/components/lists/card-cell';
import { inCard } from '@/ui/components/lists/card-cell';

/** A session as an item of a long list, with its place in the card that it shares with its neighbours. */
export interface SessionCell extends CardPlace {
  kind: 'session';
  key: string;
  thread: Thread;
  /** In the card of the sessions that need the person: how many they are. */
  needing: number;
}

export const sessionCells = (threads: Thread[], needing = 0): SessionCell[] =>
  inCard(threads.map((thread) => ({ kind: 'session' as const, key: thread.id, thread, needing })));
