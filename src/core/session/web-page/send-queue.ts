import type { LogEvent } from '@/core/session/log/log-event';
import { steerId } from '@/core/session/log/log-event';

import type { QueuedMessage } from '../send-queue';
import { byPerson, settledSteers } from '../send-queue';

/** Whether the person wrote it in this session, as a message of its own. */
export const isOwnMessage = (event: LogEvent) => byPerson(event) && steerId(event) === '';

export function pendingSends(queue: QueuedMessage[] = [], lastSeq: number, events: LogEvent[] = []) {
  const settled = settledSteers(queue, lastSeq, events);
  return queue.filter(({ id, send }) => send && !settled.includes(id));
}
