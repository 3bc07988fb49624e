import type { QueryClient } from '@tanstack/react-query';

import { callsUnderWay } from '@/core/hub/changes/calls-under-way';
import { FORMER_MEMBER, personName } from '@/core/hub/people/names';
import type { Member } from '@/core/hub/people/records';
import { myId } from '@/core/hub/people/use-my-id';
import { counted } from '@/lib/counted';
import { listed } from '@/lib/listed';

import type { ChatMessage, Reaction } from './records';

export const QUICK_REACTIONS = ['👍', '❤️', '😂', '🎉', '👀', '🚀', '✅', '🙏'];

const MOST_NAMES = 3;

export const reacted = ({ user_ids }: Reaction, userId: string) => user_ids.includes(userId);

/** "You", "Ada and Ben", "Ada, Ben, Cleo and 2 others". */
export function reactorNames({ user_ids }: Reaction, members: Member[] | undefined, viewerId: string): string {
  const names = user_ids.map((id) => (id === viewerId ? 'You' : (personName(members, id) ?? FORMER_MEMBER)));
  const others = names.length - MOST_NAMES;
  if (others > 0) names.splice(MOST_NAMES, others, counted(others, 'other'));
  return listed(names);
}

export function withReaction(message: ChatMessage, emoji: string, userId: string, on: boolean): ChatMessage {
  const { reactions = [] } = message;
  const all = reactions.some((one) => one.emoji === emoji) ? reactions : [...reactions, { emoji, user_ids: [] }];
  const changed = all.map((one) =>
    one.emoji === emoji
      ? { emoji, user_ids: [...one.user_ids.filter((id) => id !== userId), ...(on ? [userId] : [])] }
      : one,
  );
  return { ...message, reactions: changed.filter(({ user_ids }) => user_ids.length > 0) };
}

export interface ReactionCall {
  messageId: string;
  emoji: string;
  on: boolean;
}

/** The mutation key of all changes of reactions. */
export const REACTION_CALL = ['chat-reaction'];

/** The messages with the person's own reactions as they have last chosen them, even while the hub does not know yet. */
export const withReactionsUnderWay = (client: QueryClient, messages: ChatMessage[]) =>
  callsUnderWay<ReactionCall>(client, REACTION_CALL).reduce(
    (all, { messageId, emoji, on }) =>
      all.map((one) => (one.id === messageId ? withReaction(one, emoji, myId(client) ?? '', on) : one)),
    messages,
  );
