// Messages that a person wrote to a session that could not take them yet, and the rules by which they go.
// They wait on the phone, oldest first.
import { listOf, recordOf, textOf } from '@/lib/wire-data';

import type { LogEvent } from './log/log-event';
import { KIND, steerId } from './log/log-event';
import type { Quote } from './pending/quotes';
import { shownIn } from './log/rewinds';
import { endsTurn } from './log/steers';
import { isBusy } from './session-state';
import type { ThreadState } from './thread';

export interface Words {
  text: string;
  /** The ids of uploaded files. */
  attachments?: string[];
}

/**
 * Without marks a message waits and has never gone. On its way it gets `sending`, then `went`, and in the end `send`.
 * Fields without a value are left out, here and in the file that keeps the queues.
 */
export interface QueuedMessage extends Words {
  id: string;
  quotes?: Quote[];

  /** The person rewrites it. Neither it nor those behind it go meanwhile. */
  editing?: true;
  /** The person stopped the session while it waited. Nothing goes until the queue is resumed. */
  stopped?: true;

  /** It is on its way. */
  sending?: boolean;
  /** It was on its way when the app closed, and waits until a person releases it. It lets those behind it pass. */
  held?: true;

  /** It has left the phone, in the name of this member, and may have arrived: the log is searched for it. */
  went?: { sender?: string };
  /** An event of the log that came before it. */
  after?: number;
  /** How many messages with the same words the session has taken since. That many events belong to the others. */
  twins?: number;

  /** The hub has taken it: as a message, or on the web page as a steer. It is on show until the log has it. */
  send?: true;
  steer?: true;
  /** The session's last event once the hub had taken it. */
  seq?: number;

  /** Why the queue could not send it. */
  refused?: string;
  /** The log's last event when the hub said no. Without it the failure may be over in a moment. */
  refusedAt?: number;
  /** Why it could not be given to the running turn. */
  steerRefused?: string;
}

/** Tells the ids of one run of the app from those of another. */
const RUN = Math.random().toString(36).slice(2, 10);
let count = 0;

export const queued = (text: string, attachments: string[] = [], quotes: Quote[] = []): QueuedMessage => ({
  id: `q-${RUN}-${++count}`,
  text,
  ...(attachments.length > 0 && { attachments }),
  ...(quotes.length > 0 && { quotes }),
});

const isWaiting = ({ steer, send }: QueuedMessage) => !steer && !send;

export const waitingMessages = (queue: QueuedMessage[] = []) => queue.filter(isWaiting);

export const queueStopped = (queue: QueuedMessage[] = []) => queue.some(({ stopped }) => stopped);

export const holdAfterStop = (queue: QueuedMessage[] = []): QueuedMessage[] =>
  queue.map((item) => (isWaiting(item) ? { ...item, stopped: true } : item));

export const resumeAfterStop = (queue: QueuedMessage[] = []): QueuedMessage[] =>
  queue.map(({ stopped: _, ...item }) => item);

/** The message that goes next. A held one lets those behind it pass. */
export const nextToSend = (queue: QueuedMessage[] = []) =>
  queueStopped(queue) ? undefined : queue.find((item) => isWaiting(item) && !item.held);

export const byPerson = ({ kind, data }: LogEvent) => kind === KIND.message && !data.from && !data.github && !data.by;

/** What the session's log has not taken yet. One event settles one message. */
export function withoutArrived(queue: QueuedMessage[], lastSeq: number, events: LogEvent[]): QueuedMessage[] {
  let missing = queue;
  for (const { id } of queue) {
    const item = missing.find((each) => each.id === id)!;
    const at = arrivedAt(item, lastSeq, events);
    if (at === undefined) continue;
    missing = missing.filter((each) => each !== item);
    // When the hub has accepted a message, the others with its words have counted it already.
    if (item.seq === undefined) missing = countTwin(missing, item, at);
  }
  return missing;
}

/** Notes, in the other messages with the same words, that the session has taken this one. */
export const countTwin = (queue: QueuedMessage[], taken: QueuedMessage | undefined, seq: number): QueuedMessage[] =>
  queue.map((item) => {
    const { id, after = 0, twins = 0, went } = item;
    if (!taken || id === taken.id || after >= seq || !sameWords(item, taken)) return item;
    // A message that has not been sent yet comes after everything that the session has taken by now.
    return went ? { ...item, twins: twins + 1 } : { ...item, after: seq };
  });

export const sameWords = (one: Words, other: Words) => wordsOf(one) === wordsOf(other);

/** The hub may trim a text, and give the files in another order. */
const wordsOf = ({ text, attachments = [] }: Words) => JSON.stringify([text.trim(), ...[...attachments].sort()]);

/** Whether the session has taken the message: the number of its event, or of a newer one. */
function arrivedAt(item: QueuedMessage, lastSeq: number, events: LogEvent[]): number | undefined {
  const { seq, after, went, twins = 0 } = item;
  if (seq !== undefined) return lastSeq >= seq ? seq : undefined;
  if (!went || after === undefined) return undefined;
  const isIt = ({ data }: LogEvent) =>
    // Another member may have written the same.
    (!went.sender || !data.sender_id || data.sender_id === went.sender) &&
    sameWords(item, { text: textOf(data.text), attachments: listOf(data.attachments).map(idOf) });
  return events.filter((event) => event.seq > after && byPerson(event) && isIt(event))[twins]?.seq;
}

const idOf = (file: unknown) => textOf(recordOf(file).id);

/** Whether the session can take the next message. The log must have come as far as the session itself, `lastSeq`. */
export function readyForNext(state: ThreadState, events: LogEvent[], lastSeq: number): boolean {
  if (isBusy(state) || state === 'offline' || state === 'archived') return false;
  if ((events.at(-1)?.seq ?? 0) < lastSeq) return false;
  const isShown = shownIn(events);
  const message = events.findLast((event) => event.kind === KIND.message && steerId(event) === '' && isShown(event));
  // A record from before the message speaks of the turn before it.
  if (state === 'failed') return !message || lastSeq >= message.seq;
  const end = events.findLast((event) => endsTurn(event) && event.data.more !== true);
  return !message || (end !== undefined && end.seq > message.seq);
}
