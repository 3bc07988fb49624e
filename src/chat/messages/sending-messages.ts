// What has left its box stands in the conversation at once, as the message that it is going to be. What fails goes back
// into the box.
import { useMemo } from 'react';

import type { Draft } from '@/common/drafts/draft';
import { DRAFT_KEYS, useDraftFact } from '@/common/drafts/drafts';
import type { ChatMessage } from '@/data/chat/records';

export interface ShownMessage extends ChatMessage {
  /** What is said of it while the hub has not taken it. */
  sending?: string;
}

const NONE: readonly Draft[] = [];

/** The same message for as long as it is on its way: its row is drawn once. */
const messages = new WeakMap<Draft, ShownMessage>();
let count = 0;

function messageOf(draft: Draft, channel_id: string, author_id: string): ShownMessage {
  let message = messages.get(draft);
  if (!message) {
    const { text, attachments, members = [] } = draft;
    message = {
      id: `sending-${++count}`,
      channel_id,
      author_id,
      body: text.trim(),
      created_at: new Date().toISOString(),
      deleted: false,
      mention_ids: members.map(({ id }) => id),
      reply_count: 0,
      sending: ['Sending…', ...attachments.map(({ name }) => name)].join(' · '),
    };
    messages.set(draft, message);
  }
  return message;
}

/** Oldest first. With `root`, those into its thread. */
export function useSendingMessages(channelId: string, viewerId: string, root?: string): ShownMessage[] {
  const leaving = useDraftFact(DRAFT_KEYS.chat(channelId, root), (draft) => draft.leaving) ?? NONE;
  // By hand: new rows make the list go through all of them.
  return useMemo(() => leaving.map((draft) => messageOf(draft, channelId, viewerId)), [leaving, channelId, viewerId]);
}
