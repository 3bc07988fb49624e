// What a person writes to a session, with all that they gathered for it: quotes, picked page elements and comments on the
// changes. Each waits in a store of its own until the hub has taken the message, and no two messages carry it.
import { api, unwrap } from '@/core/hub/client/api';
import { pathOf } from '@/core/hub/client/path-of';
import { sendWithPicks } from '@/core/hub/uploads/picked-elements';
import { sendWithQuotes } from '@/core/session/pending/pending-quotes';
import type { Quote } from '@/core/session/pending/quotes';
import { wireQuote } from '@/core/session/pending/quotes';
import { sendWithComments } from '@/core/session/pending/review-comments';
import { markSent, takeKeepHistory } from '@/core/session/session-marks';
import type { Thread } from '@/core/session/thread';

import type { ThreadMessageBody } from './records';

/** Sends a whole message by calling `post`, with whatever must be done before and after. */
type Carry = (message: ThreadMessageBody, post: () => Promise<Thread>) => Promise<Thread>;

const straight: Carry = (_message, post) => post();

/** `quotes` take the place of those that wait; an empty list sends none. */
export const sendThreadMessage = (
  id: string,
  text: string,
  attachments?: string[],
  quotes?: Quote[],
  carry: Carry = straight,
) =>
  sendGathered(id, text, attachments, quotes, (message) =>
    carry(message, async () => {
      const body = { ...message, ...(takeKeepHistory(id) && { keep_history: true as const }) };
      const thread = await unwrap(api.POST('/threads/{id}/messages', { ...pathOf(id), body }));
      markSent(id);
      return thread;
    }),
  );

/** Gives the message to the agent in the middle of its turn. */
export const steerThread: typeof sendThreadMessage = (id, text, attachments, quotes, carry = straight) =>
  sendGathered(id, text, attachments, quotes, (body) =>
    carry(body, () => unwrap(api.POST('/threads/{id}/steer', { ...pathOf(id), body }))),
  );

const sendGathered = (
  id: string,
  typed: string,
  files: string[] = [],
  given: Quote[] | undefined,
  send: (body: ThreadMessageBody) => Promise<Thread>,
) =>
  sendWithQuotes(id, given, (quotes) =>
    sendWithPicks(id, (elements, pictures) =>
      sendWithComments(id, typed, (text) => {
        const attachments = [...files, ...pictures];
        return send({
          text,
          ...(attachments.length > 0 && { attachments }),
          ...(quotes.length > 0 && { quotes: quotes.map(wireQuote) }),
          ...(elements.length > 0 && { elements }),
        });
      }),
    ),
  );
