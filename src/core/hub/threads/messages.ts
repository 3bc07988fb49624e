// What a person writes to a session. The quotes that wait for it travel along.
import { api, unwrap } from '@/core/hub/client/api';
import { pathOf } from '@/core/hub/client/path-of';
import { sendWithQuotes } from '@/core/session/pending/pending-quotes';
import type { Quote } from '@/core/session/pending/quotes';
import { wireQuote } from '@/core/session/pending/quotes';
import type { Thread } from '@/core/session/thread';

import type { ThreadMessageBody } from './records';

type Post = (more?: Partial<ThreadMessageBody>) => Promise<Thread>;

/** Sends a whole message by calling `post`, with whatever must be done before and after. */
export type Carry = (message: ThreadMessageBody, post: Post) => Promise<Thread>;

const sendTo =
  (address: '/threads/{id}/messages' | '/threads/{id}/steer') =>
  /** `given` quotes take the place of those that wait; an empty list sends none. */
  (id: string, text: string, attachments: string[] = [], given?: Quote[], carry: Carry = (_message, post) => post()) =>
    sendWithQuotes(id, given, (quotes) => {
      const message: ThreadMessageBody = {
        text,
        ...(attachments.length > 0 && { attachments }),
        ...(quotes.length > 0 && { quotes: quotes.map(wireQuote) }),
      };
      return carry(message, (more) => unwrap(api.POST(address, { ...pathOf(id), body: { ...message, ...more } })));
    });

export const sendThreadMessage = sendTo('/threads/{id}/messages');
/** Gives the message to the agent in the middle of its turn. */
export const steerThread = sendTo('/threads/{id}/steer');
