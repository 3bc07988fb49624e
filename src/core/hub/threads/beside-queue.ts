// A message that goes straight to a session, past those that wait in its queue. The log tells them apart by their words
// only. So the queue rests until it is known what became of this one, and then hears that the event was not one of its own.
import type { QueryClient } from '@tanstack/react-query';
import { createStore, useStore } from 'zustand';

import { inLine } from '@/core/hub/client/in-order';
import { doubtOf, here, lateAnswer, stillHere } from '@/core/hub/post-once';
import type { QueuedMessage } from '@/core/session/send-queue';
import { countTwin, queued } from '@/core/session/send-queue';
import type { Thread } from '@/core/session/thread';

import { threadKeys } from './queries';
import type { ThreadMessageBody } from './records';

/** For each session, how many messages went past its queue and may or may not have arrived. */
const store = createStore<Record<string, number>>(() => ({}));
const keyOf = (session: string) => `${here()} ${session}`;

export const queueRests = (session: string) => (store.getState()[keyOf(session)] ?? 0) > 0;
export const useQueueRests = (session: string) => useStore(store, () => queueRests(session));

/** What people and their queue write to a session goes one after another. */
export const inConversation = <Result>(session: string, send: () => Promise<Result>) => inLine(keyOf(session), send);

/** Lets the queue rest until the function that this gives is called, with the session if it has taken the message. */
export function restQueue(
  client: QueryClient,
  session: string,
  { text, attachments }: Pick<ThreadMessageBody, 'text' | 'attachments'>,
) {
  const key = keyOf(session);
  const count = (more: number) => store.setState((now) => ({ [key]: (now[key] ?? 0) + more }));
  count(1);
  return (thread?: Thread) => {
    if (thread) {
      client.setQueryData<QueuedMessage[]>(
        threadKeys.queue(session),
        (queue) => queue && countTwin(queue, queued(text, attachments), thread.last_seq),
      );
    }
    count(-1);
  };
}

export async function besideQueue(
  client: QueryClient,
  session: string,
  message: ThreadMessageBody,
  post: () => Promise<Thread>,
): Promise<Thread> {
  const began = here();
  const end = restQueue(client, session, message);
  try {
    const thread = await inConversation(session, () => {
      stillHere(began);
      return post();
    });
    end(thread);
    return thread;
  } catch (error) {
    const outcome = doubtOf(error)?.outcome ?? lateAnswer(error);
    if (outcome) void outcome.then((thread) => end(thread as Thread | undefined));
    else end();
    throw error;
  }
}
