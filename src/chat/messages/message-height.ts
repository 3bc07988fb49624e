import type { ChatMessage } from '@/data/chat/records';
import { markdownHeight } from '@/ui/richtext/markdown-height';
import { SPACE } from '@/ui/theme/tokens';

import { MESSAGE_MARGINS } from './message-row';

/** The height of the margins and of the line with the author. */
const HEAD = 36;
/** The height of a row of reactions or keys under the words. */
const ROW_BELOW = 32;

/** About how high a message will be. One with more than words may have any height. */
export function messageHeight({ body, files, cards, reactions, reply_count }: ChatMessage, continued: boolean) {
  if (!body || files?.length || cards?.length) return undefined;
  const rowsBelow = (reactions?.length ? 1 : 0) + (reply_count > 0 ? 1 : 0);
  return (continued ? 2 * SPACE.xs : HEAD) + markdownHeight(body, MESSAGE_MARGINS) + ROW_BELOW * rowsBelow;
}
