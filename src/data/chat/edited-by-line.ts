import { personName } from '@/core/hub/people/names';
import type { Member } from '@/core/hub/people/records';

import type { ChatMessage } from './records';

/** Marks a message that an agent wrote and a person changed. */
export const editedByLine = (
  { edited_by, author_agent }: Pick<ChatMessage, 'edited_by' | 'author_agent'>,
  members: Member[] | undefined,
): string | undefined =>
  edited_by && author_agent ? `edited by ${personName(members, edited_by) ?? 'its person'}` : undefined;
