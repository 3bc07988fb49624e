// What branches off a session without disturbing it: a fork, and questions on the side.
import { guestSession } from '@/core/session/asks/device-move';
import { KIND } from '@/core/session/log/log-event';
import type { Thread } from '@/core/session/thread';
import { GUEST_NO_SIDE } from '@/core/session/web-page/device-move';
import { lastMessage } from '@/core/session/web-page/log-facts';
import type { SideChatMessage } from '@/data/sessions/records';
import { textOf } from '@/lib/wire-data';

import { titleOf } from '../agent';
import { branchOff } from '../agent/scenes';
import type { MemberCalls } from '../calls';
import type { Company } from '../company';
import { find, HubError, requireTexts } from '../hub-error';
import { threadIn } from './sessions';

/** How long a question on the side waits for its answer, in streamed words. */
const THINKING_WORDS = 30;

/**
 * Keyed by the thread object, so the questions go when the thread does, and they never enter the
 * session's log. Each entry holds the finished answer from the start, with the time in
 * milliseconds from which it may be shown.
 */
const sideChats = new WeakMap<Thread, { message: SideChatMessage; answeredAt: number }[]>();

export const sessionBranchCalls: MemberCalls = {
  'POST /threads/{id}/fork': (visit) => {
    const { company, body, userId } = visit;
    const from = threadIn(company, visit.path.id);
    const events = company.logs.get(from.id);
    // Only a message can be the point of a fork. The body may be absent; then no number matches
    // and nothing is branched off.
    const message = find(events, ({ seq, kind }) => seq === body?.seq && kind === KIND.message, 'message');
    const text = textOf(message.data.text);
    const forked_from = { thread_id: from.id, title: from.title };
    return branchOff(visit, from, 'fork', `Fork of ${from.title}`, { text, forked_from, sender_id: userId });
  },

  'GET /threads/{id}/side-chat': ({ company, path, hub }) => ({
    messages: (sideChats.get(threadIn(company, path.id)) ?? []).map(({ message, answeredAt }) =>
      hub.now().getTime() < answeredAt ? unanswered(message) : message,
    ),
  }),
  'POST /threads/{id}/side-chat': ({ company, path, body, hub }) => {
    // All the checks come before the answer is made and stored, so a refused question leaves
    // nothing behind.
    const thread = threadIn(company, path.id);
    requireTexts(body, 'question');
    if (guestSession(thread)) throw new HubError(403, 'guest', GUEST_NO_SIDE);
    const message = sideAnswer(company, thread, body.question);
    // No timer runs. With a pace of 40 the answer is due 1200 ms from now, and reading the chat
    // compares that time with the hub's clock.
    const answeredAt = hub.now().getTime() + THINKING_WORDS * hub.agent.pace;
    // A new list is stored with the entry at its end, which keeps the questions in the order they
    // were asked.
    sideChats.set(thread, [...(sideChats.get(thread) ?? []), { message, answeredAt }]);
    return unanswered(message);
  },
  'DELETE /threads/{id}/side-chat': ({ company, path }) => void sideChats.delete(threadIn(company, path.id)),
};

/**
 * Blanks a copy, so the stored message keeps its answer or error for later. Failures also look
 * pending until their time has come.
 */
const unanswered = (message: SideChatMessage) => ({ ...message, answer: '', error: '', pending: true });

/** A question with the word "fail" gets no answer. */
function sideAnswer(company: Company, thread: Thread, question: string): SideChatMessage {
  const message = { id: `side-${crypto.randomUUID()}`, question, answer: '', error: '', pending: false };
  // Matches the whole word in any case: “Will it FAIL?” gets the error, “failure” doesn't.
  if (/\bfail\b/i.test(question)) return { ...message, error: 'The side chat could not answer.' };
  // Read when the question is asked, so the answer doesn't change if the session gets a new
  // message while it is pending.
  const asked = titleOf(lastMessage(company.logs.get(thread.id)));
  return { ...message, answer: `The agent was last asked: **${asked}**\n\nIt works on \`${thread.branch}\`.` };
}
