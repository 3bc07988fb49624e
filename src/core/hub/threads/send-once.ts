// A message whose answer is lost may have arrived all the same. Before it counts as failed, and before it goes again, the
// session's log is searched for it, so that the agent never does the same work twice.
import type { QueryClient } from '@tanstack/react-query';

import { isRefusal } from '@/core/hub/client/api-error';
import { meQuery } from '@/core/hub/people/queries';
import type { QueuedMessage } from '@/core/session/send-queue';
import { queued, settledSteers } from '@/core/session/send-queue';
import { shownAccount } from '@/core/session/shown-account';
import type { Thread } from '@/core/session/thread';

import { cachedLog, readEventsAfter } from './log';
import type { sendThreadMessage } from './messages';

/** Whoever is to hear of a failure has waited long enough. */
const CHECK_MS = 5000;

export interface Message {
  text: string;
  /** The ids of uploaded files. */
  attachments?: string[];
}

/** The last message to each session of which nobody knows whether it arrived. */
const unsure = new Map<string, QueuedMessage>();

/** Whether the session's log has taken an item that went once before. */
export const hasArrived = async (session: string, item: QueuedMessage, signal?: AbortSignal) =>
  item.after !== undefined && settledSteers([item], 0, await readEventsAfter(session, item.after, signal)).length > 0;

/** Gives nothing when the message turns out to have arrived without an answer. */
export async function sendOnce(
  client: QueryClient,
  session: string,
  { text, attachments = [] }: Message,
  post: typeof sendThreadMessage,
): Promise<Thread | undefined> {
  const key = `${shownAccount()} ${session}`;
  const earlier = unsure.get(key);
  const again = earlier?.text === text && String(earlier.attachments ?? []) === String(attachments);
  if (again && (await hasArrived(session, earlier))) {
    unsure.delete(key);
    return undefined;
  }

  const after = again ? earlier.after : cachedLog(client, session)?.state.data?.lastSeq;
  const item: QueuedMessage = { ...queued(text, attachments), after };
  unsure.delete(key);
  try {
    return await post(session, text, attachments, undefined, (body) => {
      const sender = client.getQueryData(meQuery.queryKey)?.user.id;
      item.went = { text: body.text, attachments: body.attachments, sender };
    });
  } catch (error) {
    if (isRefusal(error)) throw error;
    if (await hasArrived(session, item, AbortSignal.timeout(CHECK_MS)).catch(() => false)) return undefined;
    unsure.set(key, item);
    throw error;
  }
}
