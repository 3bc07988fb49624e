// What the person writes to the assistant. A message names its files in its text, by their tokens.
import type { Attachment } from '@/core/session/attachment';
import { attachmentToken } from '@/data/attachments/attachment-tokens';

import type { IssueAssistRecord } from '@/data/assists/records';

const LONGEST_NAME = 60;

type Conversation = Pick<IssueAssistRecord, 'messages'>;

export function withFileTokens(text: string, names: readonly string[]): string {
  const tokens = [...new Set(names)].map(attachmentToken).filter((token) => !text.includes(token));
  return [text, tokens.join(' ')].filter(Boolean).join('\n\n');
}

export const withoutFileTokens = (text: string) => text.replace(/\[📎 [^\]\r\n]*\]/g, '').trim();

/** Each file once. */
export function conversationFiles({ messages }: Conversation): Attachment[] {
  const files = messages.flatMap(({ attachments }) => attachments ?? []);
  return files.filter((file, at) => files.findIndex(({ id }) => id === file.id) === at);
}

/** The first line of its first message. */
export function assistName({ messages }: Conversation): string {
  const words = (messages[0]?.text ?? '').replace(/\[📎 [^\]]+\]/g, '').trim();
  const [line = ''] = words.split('\n', 1);
  return line.trim().slice(0, LONGEST_NAME) || 'a conversation';
}
