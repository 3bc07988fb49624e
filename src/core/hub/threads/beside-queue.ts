// A message that goes straight to a session, past those that wait in its queue. The log tells them apart by their words
// only, so the queue hears that the event of this one was not its own.
import type { QueryClient } from '@tanstack/react-query';

import { inOwnLine } from '@/core/hub/client/in-order';
import type { QueuedMessage } from '@/core/session/send-queue';
import { countTwin, queued } from '@/core/session/send-queue';
import type { Thread } from '@/core/session/thread';

import { threadKeys } from './queries';
import type { ThreadMessageBody } from './records';

/** What people and their queue write to a session goes one after another. */
export const inConversation = <Result>(session: string, send: () => Promise<Result>) =>
  inOwnLine(`session ${session}`, send);

/** Tells the queue that the session has taken a message that was not one of its own. */
export function tellQueue(
  client: QueryClient,
  session: string,
  { text, attachments }: Pick<ThreadMessageBody, 'text' | 'attachments'>,
  { last_seq }: Thread,
) {
  const taken = queued(text, attachments);
  client.setQueryData<QueuedMessage[]>(
    threadKeys.queue(session),
    (queue) => queue && countTwin(queue, taken, last_seq),
  );
}
