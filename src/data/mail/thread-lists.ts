// What an action on a conversation does to the lists of conversations.
import type { QueryClient } from '@tanstack/react-query';

import { callsUnderWay } from '@/core/hub/changes/calls-under-way';

import type { MailAction, MailThread } from './records';

export interface ThreadAction {
  id: string;
  action: MailAction;
  /** Where to "move" it. */
  folder?: string;
}

export interface ThreadList {
  threads: MailThread[];
}

/** The mutation key of all actions on conversations. */
export const THREAD_ACTION = ['mail-thread-action'];

const MARKS: Partial<Record<MailAction, Partial<MailThread>>> = {
  read: { unread: false },
  unread: { unread: true },
  star: { starred: true },
  unstar: { starred: false },
};

/** The list after an action. Every action but a mark takes the conversation out of the list. */
export function threadsAfter(threads: MailThread[], { id, action }: ThreadAction): MailThread[] {
  const mark = MARKS[action];
  if (!mark) return threads.filter((thread) => thread.id !== id);
  return threads.map((thread) => (thread.id === id ? { ...thread, ...mark } : thread));
}

export const withActionsUnderWay = (client: QueryClient, threads: MailThread[]) =>
  callsUnderWay<ThreadAction>(client, THREAD_ACTION).reduce(threadsAfter, threads);
