// A start whose answer is lost may have worked all the same. Before it counts as failed, and before it goes again, the new
// sessions are searched for it, so that no two agents do the same work.
import type { QueryClient } from '@tanstack/react-query';

import { api, unwrap } from '@/core/hub/client/api';
import { isRefusal } from '@/core/hub/client/api-error';
import { meQuery } from '@/core/hub/people/queries';
import { queued } from '@/core/session/send-queue';
import type { Thread } from '@/core/session/thread';

import { threadsQuery } from './queries';
import type { StartThreadBody } from './records';
import { hasArrived } from './send-once';

/** Whoever is to hear of a failure has waited long enough. */
const CHECK_MS = 5000;

interface Start {
  body: StartThreadBody;
  /** The sessions that were there before. */
  known: readonly Thread[] | undefined;
}

/** The last start of which nobody knows whether it worked. */
let unsure: Start | undefined;

export async function startOnce(client: QueryClient, body: StartThreadBody): Promise<Thread> {
  const again = JSON.stringify(unsure?.body) === JSON.stringify(body) ? unsure : undefined;
  const earlier = again && (await findStarted(client, again));
  const start = again ?? { body, known: client.getQueryData(threadsQuery().queryKey) };
  unsure = undefined;
  if (earlier) return earlier;
  try {
    return await unwrap(api.POST('/threads', { body }));
  } catch (error) {
    if (isRefusal(error)) throw error;
    const started = await findStarted(client, start, AbortSignal.timeout(CHECK_MS)).catch(() => undefined);
    if (started) return started;
    unsure = start;
    throw error;
  }
}

async function findStarted(client: QueryClient, { body, known }: Start, signal?: AbortSignal) {
  if (!known) return undefined;
  const { project_id, machine_id, text, attachments, also = [] } = body;
  const sender = client.getQueryData(meQuery.queryKey)?.user.id;
  const first = { ...queued(text, attachments), after: 0, went: { text, attachments, sender } };
  const { threads } = await unwrap(api.GET('/threads', { params: { query: { project_id } }, signal }));
  for (const thread of threads) {
    const isNew = thread.machine_id === machine_id && !known.some(({ id }) => id === thread.id);
    // The sessions of the further models have the same message.
    const isOther = also.some(({ provider, model }) => provider === thread.provider && model === thread.model);
    if (isNew && !isOther && (await hasArrived(thread.id, first, signal))) return thread;
  }
  return undefined;
}
