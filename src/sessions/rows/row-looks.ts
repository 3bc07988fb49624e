import { roughLines } from '@/ui/components/conversation-heights';
import { SPACE } from '@/ui/theme/tokens';

import type { ConversationRow } from './conversation-row';

const MARGINS = 2 * SPACE.lg;
/** Also those of the bubble, inside and out. */
const BUBBLE_MARGINS = MARGINS + SPACE.xxxl + 2 * (SPACE.md + 2);

/** What a conversation goes by when it guesses the height of a row. */
export function rowLooks(row: ConversationRow) {
  switch (row.kind) {
    case 'you': {
      const { text, sender, senderHead, from, forkedFrom, github, resumed, attachments, quotes, note } = row;
      const tagged = !!from || !!forkedFrom || github || resumed;
      const besides = [!!sender, !!senderHead, tagged, attachments.length, quotes > 0, !!note];
      return `you ${roughLines(text, BUBBLE_MARGINS)} ${besides.join(' ')}`;
    }
    case 'agent':
      // Code among the words makes its line a little higher.
      return `agent ${roughLines(row.text, MARGINS)} ${row.text.includes('`')}`;
    case 'notice':
      return `notice ${roughLines(row.text, MARGINS)}`;
    default:
      return row.kind;
  }
}
