// A message that has left its box stands in the conversation at once, looking as it will. If it fails, its words go
// back into the box.
import { useMemo } from 'react';

import type { Draft } from '@/common/drafts/draft';
import { DRAFT_KEYS, useDraftFact } from '@/common/drafts/drafts';
import { hubNow } from '@/core/hub/client/hub-clock';
import type { ChatMessage } from '@/data/chat/records';

export interface ShownMessage extends ChatMessage {
  /** What the row says until the hub has the message. */
  sending?: string;
}

const NONE: readonly Draft[] = [];

/** The same object for as long as the message is on its way, so that its row is drawn once. */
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
      created_at: new Date(hubNow()).toISOString(),
      deleted: false,
      mention_ids: members.map(({ id }) => id),
      reply_count: 0,
      sending: ['Sending…', ...attachments.map(({ name }) => name)].join(' · '),
    };
    messages.set(draft, message);
  }
  return message;
}

/** Oldest first. With `root`, only the replies to that message. */
export function useSendingMessages(channelId: string, viewerId: string, root?: string): ShownMessage[] {
  const leaving = useDraftFact(DRAFT_KEYS.chat(channelId, root), (draft) => draft.leaving) ?? NONE;
  // `useMemo` keeps the list's identity: the screen goes through all rows again when it gets new ones.
  return useMemo(() => leaving.map((draft) => messageOf(draft, channelId, viewerId)), [leaving, channelId, viewerId]);
}
