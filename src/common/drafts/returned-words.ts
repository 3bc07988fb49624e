// What was being sent when the app ended is in its box again, although it may have arrived. The hub is asked, and what
// it has leaves the box. The person hears of the rest, as the box may not be on the screen.
import type { QueryClient } from '@tanstack/react-query';
import { useQueryClient } from '@tanstack/react-query';
import { useEffect } from 'react';

import type { Arrival } from '@/core/hub/changes/arrival';
import { doubtLeft } from '@/core/hub/changes/doubts';
import { leftPosts } from '@/core/hub/changes/kept-posts';
import { here, useShownPlace } from '@/core/hub/shown-place';
import type { StartWords } from '@/core/hub/threads/arrivals';
import { messageArrival, startArrival } from '@/core/hub/threads/arrivals';
import { tellQueue } from '@/core/hub/threads/beside-queue';
import type { ThreadMessageBody } from '@/core/hub/threads/records';
import { messageArrival as chatArrival } from '@/data/chat/arrivals';
import type { NewChatMessage } from '@/data/chat/records';
import { commentArrival } from '@/data/issues/arrivals';
import { sendArrival } from '@/data/mail/arrivals';
import { showToast } from '@/ui/components/toasts';

import { DRAFT_KEYS } from './drafts';
import { settleLater } from './send-draft';

interface Returned {
  key: string;
  text: string;
  attachments?: string[];
  arrival: Arrival<unknown, any>;
  /** Called when the words turn out to have arrived. */
  arrived?: (answer: any) => void;
}

/** How to ask, by the first word of the address to which the words were sent. */
const BOXES: Record<string, (client: QueryClient, id: string, words: any) => Returned> = {
  session: (client, id, { text, attachments }: ThreadMessageBody) => ({
    key: DRAFT_KEYS.session(id),
    text,
    attachments,
    arrival: messageArrival(client, id, { text, attachments }),
    arrived: (thread) => tellQueue(client, id, { text, attachments }, thread),
  }),
  sessions: (client, _id, words: StartWords) => ({
    ...words,
    key: words.issue_id
      ? DRAFT_KEYS.issueSession(words.project_id, words.issue_id)
      : DRAFT_KEYS.newSession(words.project_id),
    arrival: startArrival(client, words),
  }),
  chat: (client, id, message: NewChatMessage) => ({
    key: DRAFT_KEYS.chat(id, message.thread_root_id),
    text: message.body,
    attachments: message.attachment_ids,
    arrival: chatArrival(client, id, message),
  }),
  comments: (client, id, text: string) => ({
    key: DRAFT_KEYS.issueComment(id),
    text,
    arrival: commentArrival(client, id, text),
  }),
  // Its words are in the draft.
  mail: (client, id, subject: string) => ({ key: `sent:${id}`, text: subject, arrival: sendArrival(client, id) }),
};

/** Runs while somebody is signed in, whatever screen is open: what waits in a session's queue may have the same words. */
export function ReturnedWords() {
  const client = useQueryClient();
  const place = useShownPlace();
  useEffect(() => {
    if (place) settleReturned(client);
  }, [client, place]);
  return null;
}

function settleReturned(client: QueryClient) {
  for (const post of leftPosts()) {
    if (!post.place.startsWith(here())) continue;
    const [kind = '', id = ''] = post.place.slice(here().length).split(' ');
    const returned = BOXES[kind]?.(client, id, JSON.parse(post.words));
    // What a sheet has posted there, such as a shared session, has no text in this place and was in no box.
    if (typeof returned?.text !== 'string') continue;
    const doubt = doubtLeft(post, returned.arrival);
    void doubt.outcome.then((answer) =>
      answer === undefined ? showToast(`Not sent: “${returned.text}”`, 'danger') : returned.arrived?.(answer),
    );
    settleLater(returned.key, { text: returned.text, attachments: returned.attachments ?? [] }, doubt);
    doubt.ask().catch(() => {});
  }
}
