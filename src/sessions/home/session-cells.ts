import type { Thread } from '@/core/session/thread';
import type { CardPlace } from '@/ui/components/card-cell';
import { inCard } from '@/ui/components/card-cell';

/** A session as an item of a long list, with its place in the card that it shares with its neighbours. */
export interface SessionCell extends CardPlace {
  kind: 'session';
  key: string;
  thread: Thread;
}

export const sessionCells = (threads: Thread[]): SessionCell[] =>
  inCard(threads.map((thread) => ({ kind: 'session' as const, key: thread.id, thread })));
