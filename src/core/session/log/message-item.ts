/*
 * Builds the item of a message from the loose data of its event. Each field is checked on its own,
 * and optional ones are left out altogether when they are empty, so a plain message carries no
 * more than its key, text, turn and attachments. The helpers for attachments and session
 * references are exported and drop what lacks an id.
 */
import type { Attachment } from '@/core/session/attachment';
import { picksOf } from '@/core/session/pending/page-picks';
import { quotesOf } from '@/core/session/pending/quotes';
import type { WireRecord } from '@/lib/wire-data';
import { isRecord, listOf, numberOf, textOf } from '@/lib/wire-data';

import type { LogEvent, SteerState } from './log-event';
import { RESTART_REASON, steerId } from './log-event';
import type { MessageItem, SessionRef } from './log-item';

/** The `by` of a message that the platform sent by itself. */
const PLATFORM = 'orvane';
const LIMIT_RESET_REASON = 'limit_reset';

/** `steer` is how far a message got that was given in the middle of a turn. */
export function messageItem(event: LogEvent, steer: SteerState | undefined): MessageItem {
  const { data } = event;
  const quotes = quotesOf(data);
  const picks = picksOf(data);
  const sender = textOf(data.sender_id);
  const from = sessionRef(data.from);
  const forkedFrom = sessionRef(data.forked_from);
  const github = textOf(data.github);
  // A reason counts only if the platform itself sent the message; the same word from another
  // sender sets neither `resumed` nor `continued`.
  const ownReason = data.by === PLATFORM && data.reason;
  return {
    type: 'message',
    key: String(event.seq),
    text: textOf(data.text),
    turn: steer ? '' : textOf(data.turn),
    attachments: attachments(data),
    ...(quotes.length > 0 && { quotes }),
    ...(picks.length > 0 && { picks }),
    ...(sender && { sender, at: event.at }),
    ...(from && { from }),
    ...(forkedFrom && { forkedFrom }),
    ...(steer && { steer, steerId: steerId(event) }),
    ...(github && { github }),
    ...(ownReason === LIMIT_RESET_REASON && { resumed: true }),
    ...(ownReason === RESTART_REASON && { continued: textOf(data.device) || 'its device' }),
  };
}

/**
 * An entry needs both id and name as strings, or it is dropped. A missing type or size becomes an
 * empty text or 0.
 */
export const attachments = (data: WireRecord): Attachment[] =>
  listOf(data.attachments)
    .filter(isRecord)
    .flatMap(({ id, name, content_type, size }) =>
      typeof id === 'string' && typeof name === 'string'
        ? [{ id, name, content_type: textOf(content_type), size: numberOf(size) }]
        : [],
    );

export function sessionRef(value: unknown): SessionRef | undefined {
  // Without a thread id there is nothing to refer to, so a title alone gives undefined.
  if (!isRecord(value) || !textOf(value.thread_id)) return undefined;
  return { threadId: textOf(value.thread_id), title: textOf(value.title), projectKey: textOf(value.project_key) };
}
