// Messages that a person wrote to a session that could not take them yet, and the rules by which they go.
// They wait on the phone, oldest first.
import { listOf, recordOf, textOf } from '@/lib/wire-data';

import type { LogEvent } from './log/log-event';
import { KIND, steerId } from './log/log-event';
import type { PagePick } from './pending/page-picks';
import type { Quote } from './pending/quotes';
import { shownIn } from './log/rewinds';
import { endsTurn } from './log/steers';
import { isBusy } from './session-state';
import type { ThreadState } from './thread';

/** Fields without a value are left out, here and in the file that keeps the queues. */
export interface QueuedMessage {
  id: string;
  text: string;
  /** The ids of uploaded files. */
  attachments?: string[];
  quotes?: Quote[];
  /** The person rewrites it. Neither it nor those behind it go meanwhile. */
  editing?: true;
  /** It was on its way when the app closed and may have arrived: it waits until a person releases it. */
  held?: true;
  /** It went to the agent in the middle of its turn, and is on show until the log has it. */
  steer?: true;
  /** It went as a message, and is on show until the log has it. */
  send?: true;
  /** It is on its way. */
  sending?: boolean;
  /** The session's last event once the hub had taken it. */
  seq?: number;
  /**
   * The log's last event before the message went. While this is set the message may have arrived, and the log is
   * searched for it.
   */
  after?: number;
  /** How many messages with the same words the session has taken since. That many events belong to the others. */
  twins?: number;
  /** The message in the form in which it went, with all that travelled along, and the member who sent it. */
  went?: Went;
  /** Why the queue could not send it. */
  refused?: string;
  /** The log's last event when the hub said no. Without it the failure may be over in a moment. */
  refusedAt?: number;
  /** Why it could not be given to the running turn. */
  steerRefused?: string;
  /** The message was sent before, and goes once more. */
  again?: true;
  /** The person stopped the session while it waited. */
  stopped?: true;
  /** Only for showing what went: files, picks, and a text in place of the one that was sent. */
  files?: { name: string; type: string; uri: string }[];
  picks?: PagePick[];
  shown?: string;
}

export interface Went {
  text: string;
  attachments?: string[];
  sender?: string;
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

/** The ids of the messages that the session's log has taken. */
export function settledSteers(queue: QueuedMessage[] = [], lastSeq: number, events: LogEvent[] = []) {
  const left = new Set(withoutArrived(queue, lastSeq, events).map(({ id }) => id));
  return queue.flatMap(({ id }) => (left.has(id) ? [] : id));
}

/** What the session's log has not taken yet. One event settles one message. */
export function withoutArrived(queue: QueuedMessage[], lastSeq: number, events: LogEvent[]): QueuedMessage[] {
  let left = queue;
  for (const { id } of queue) {
    const item = left.find((each) => each.id === id)!;
    const at = arrivedAt(item, lastSeq, events);
    if (at === undefined) continue;
    left = left.filter((each) => each !== item);
    // When the hub has accepted a message, the others with its words have counted it already.
    if (item.seq === undefined) left = countTwin(left, item, at);
  }
  return left;
}

/** Notes, in messages that may arrive or have arrived, that the session has taken another one with the same words. */
export const countTwin = (queue: QueuedMessage[], taken: QueuedMessage | undefined, seq: number): QueuedMessage[] =>
  queue.map((item) => {
    const { id, after = seq, twins = 0, went } = item;
    if (!taken || id === taken.id || after >= seq || wordsOf(item) !== wordsOf(taken)) return item;
    // A message that has not been sent yet comes after everything that the session has taken by now.
    return went ? { ...item, twins: twins + 1 } : { ...item, after: seq };
  });

export function wordsOf({ went, ...item }: Went & Pick<QueuedMessage, 'went'>): string {
  const { text, attachments = [] } = went ?? item;
  return JSON.stringify([text.trim(), ...attachments]);
}

/** Whether this event is the message, or is newer than it. */
function arrivedAt(item: QueuedMessage, lastSeq: number, events: LogEvent[]): number | undefined {
  const { seq, after, steer, sending, went, twins = 0 } = item;
  if (seq !== undefined) return lastSeq >= seq ? seq : undefined;
  if (after === undefined) return undefined;
  const since = events.filter((event) => event.seq > after && byPerson(event));
  if (isWaiting(item)) return went && since.filter((event) => carries(event, went))[twins]?.seq;
  return sending ? since.find((event) => (steerId(event) !== '') === (steer === true))?.seq : undefined;
}

/** Whether the event has the message's words. The hub may trim a text, and another member may have written the same. */
function carries({ data }: LogEvent, { text, attachments = [], sender }: Went): boolean {
  const files = listOf(data.attachments).map((file) => recordOf(file).id);
  return (
    (!sender || !data.sender_id || data.sender_id === sender) &&
    textOf(data.text).trim() === text.trim() &&
    files.length === attachments.length &&
    attachments.every((id) => files.includes(id))
  );
}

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
