// What an action on a conversation does to the lists of conversations.
import type { QueryClient } from '@tanstack/react-query';

import type { MailAction, MailThread } from './records';

export interface ThreadAction {
  id: string;
  action: MailAction;
  /** Where to "move" it. */
  folder?: string;
}

/** The mutation key of all of them. */
export const THREAD_ACTION = ['mail-thread-action'];

const MARKS: Partial<Record<MailAction, Partial<MailThread>>> = {
  read: { unread: false },
  unread: { unread: true },
  star: { starred: true },
  unstar: { starred: false },
};

/** Any action but a mark takes the conversation out of the list. */
export function threadsAfter(threads: MailThread[], { id, action }: ThreadAction): MailThread[] {
  const mark = MARKS[action];
  if (!mark) return threads.filter((thread) => thread.id !== id);
  return threads.map((thread) => (thread.id === id ? { ...thread, ...mark } : thread));
}

/** The hub's answer may be older than what is still on its way there: a row that was put away must not come back. */
export const withActionsUnderWay = (client: QueryClient, threads: MailThread[]) =>
  client
    .getMutationCache()
    .findAll({ mutationKey: THREAD_ACTION, status: 'pending' })
    .map(({ state }) => state.variables as ThreadAction)
    .reduce(threadsAfter, threads);
