import type { LogEvent } from '@/core/session/log/log-event';
import { steerId } from '@/core/session/log/log-event';
import type { PagePick } from '@/core/session/pending/page-picks';

import type { QueuedMessage } from '../send-queue';
import { byPerson } from '../send-queue';

/** The page also shows a message that went past the queue, as a `send` or a `steer`, until the log has it. */
export interface ShownMessage extends QueuedMessage {
  /** It was sent before, and goes once more. */
  again?: true;
  /** What went, as it is shown: files, picks, and a text in place of the one that was sent. */
  files?: { name: string; type: string; uri: string }[];
  picks?: PagePick[];
  shown?: string;
}

/** Whether the person wrote it in this session, as a message of its own. */
export const isOwnMessage = (event: LogEvent) => byPerson(event) && steerId(event) === '';

/** The ids of the messages that went and are in the log by now. */
export const settledSteers = (queue: QueuedMessage[] = [], lastSeq: number, events: LogEvent[] = []) =>
  queue.flatMap(({ id, send, steer = false, sending, after = Infinity, seq }) => {
    const isIt = (event: LogEvent) => event.seq > after && byPerson(event) && isOwnMessage(event) !== steer;
    const settled = seq === undefined ? sending && events.some(isIt) : lastSeq >= seq;
    return (send || steer) && settled ? id : [];
  });

export function pendingSends(queue: QueuedMessage[] = [], lastSeq: number, events: LogEvent[] = []) {
  const settled = settledSteers(queue, lastSeq, events);
  return queue.filter(({ id, send }) => send && !settled.includes(id));
}
