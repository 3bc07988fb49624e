import type { ChatMessage } from '../records';

/** Names the message whose replies a conversation opens with, in its address. */
export const THREAD_PARAM = 'thread';
export const INLINE_REPLIES_MAX = 3;

export function parseChannelSearch(params: Record<string, unknown>): { thread?: string } {
  const thread = params[THREAD_PARAM];
  return typeof thread === 'string' && thread ? { thread } : {};
}

/** The last replies, to stand under their message, and how many are left to the panel. `count` helps until they are loaded. */
export function inlineReplies(replies: ChatMessage[] | undefined, count: number) {
  const total = replies?.length ?? count;
  const shown = replies?.slice(-INLINE_REPLIES_MAX) ?? [];
  const inPanel = total > INLINE_REPLIES_MAX;
  return { shown, inPanel, hidden: inPanel ? total - shown.length : 0 };
}
