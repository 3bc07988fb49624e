// What one chat message may hold.
import { count } from '@/lib/counted';

/** In UTF-16 units. */
const MESSAGE_MAX_LENGTH = 10_000;

/** Says by how much a text is too long for a message. A `maxLength` on its box would cut the end off without a word. */
export function surplusOf(text: string): string {
  const surplus = text.trim().length - MESSAGE_MAX_LENGTH;
  return surplus > 0 ? `${count(surplus, 'letter')} too many for one message.` : '';
}

export const CHAT_FILES_MAX = 10;
export const CHAT_FILE_MAX_BYTES = 20 * 1024 * 1024;
