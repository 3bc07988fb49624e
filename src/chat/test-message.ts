// Records for the tests of the chat.
import type { Member } from '@/core/hub/people/records';
import type { ChatMessage } from '@/data/chat/records';

/**
 * `fields` comes last and wins over the defaults. The author is `ada`, so to a viewer `me` it is
 * the message of another.
 */
export const testMessage = (fields: Partial<ChatMessage> = {}): ChatMessage => ({
  id: 'm',
  channel_id: 'c',
  author_id: 'ada',
  body: 'Hello',
  created_at: '2025-03-05T12:00:00',
  deleted: false,
  mention_ids: [],
  reply_count: 0,
  ...fields,
});

/**
 * Always a person with the plain role `member`.
 */
export const testMember = (id: string, name: string): Member => ({
  id,
  name,
  email: `${id}@x.dev`,
  kind: 'person',
  role: 'member',
});
