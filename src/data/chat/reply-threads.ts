import type { ChatMessage } from './records';

/** Whether the message can have replies in this conversation: a reply has none of its own. */
export const startsThreadIn = (message: Pick<ChatMessage, 'channel_id' | 'thread_root_id'>, channel: string) =>
  message.channel_id === channel && !message.thread_root_id;
