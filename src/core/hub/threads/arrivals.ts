// Find a message, and a new session, whose answer was lost.
import type { QueryClient } from '@tanstack/react-query';

import { api, unwrap } from '@/core/hub/client/api';
import { pathOf } from '@/core/hub/client/path-of';
import { myId } from '@/core/hub/people/use-my-id';
import type { Arrival } from '@/core/hub/post-once';
import type { QueuedMessage } from '@/core/session/send-queue';
import { queued, settledSteers } from '@/core/session/send-queue';
import type { Thread } from '@/core/session/thread';

import { cachedLog, readEventsAfter } from './log';
import { threadsQuery } from './queries';
import type { StartThreadBody, ThreadMessageBody } from './records';

type Words = Pick<ThreadMessageBody, 'text' | 'attachments'>;

/** Whether the session's log has taken an item that went once before. */
export const hasArrived = async (session: string, item: QueuedMessage, signal?: AbortSignal) =>
  item.after !== undefined && settledSteers([item], 0, await readEventsAfter(session, item.after, signal)).length > 0;

const wentAfter = (client: QueryClient, after: number, { text, attachments }: Words): QueuedMessage => ({
  ...queued(text, attachments),
  after,
  went: { text, attachments, sender: myId(client) },
});

export const messageArrival = (
  client: QueryClient,
  session: string,
  message: Words,
): Arrival<Thread, number | undefined> => ({
  place: `session ${session}`,
  since: cachedLog(client, session)?.state.data?.lastSeq,
  find: async (after, signal) =>
    (await hasArrived(session, wentAfter(client, after, message), signal))
      ? unwrap(api.GET('/threads/{id}', { ...pathOf(session), signal }))
      : undefined,
});

export const startArrival = (
  client: QueryClient,
  { project_id, machine_id, also = [], ...first }: StartThreadBody,
): Arrival<Thread, Thread[] | undefined> => ({
  place: 'sessions',
  since: client.getQueryData(threadsQuery().queryKey),
  async find(known, signal) {
    const { threads } = await unwrap(api.GET('/threads', { params: { query: { project_id } }, signal }));
    for (const thread of threads) {
      const isNew = thread.machine_id === machine_id && !known.some(({ id }) => id === thread.id);
      // The sessions of the further models have the same message.
      const isOther = also.some(({ provider, model }) => provider === thread.provider && model === thread.model);
      if (isNew && !isOther && (await hasArrived(thread.id, wentAfter(client, 0, first), signal))) return thread;
    }
    return undefined;
  },
});
