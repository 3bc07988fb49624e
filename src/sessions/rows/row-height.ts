import { textHeight } from '@/ui/components/text/text-height';
import { markdownHeight } from '@/ui/richtext/markdown-height';
import { HIT, SPACE } from '@/ui/theme/tokens';

import type { ConversationRow } from './conversation-row';
import { QUIET_LINE_HEIGHT } from './quiet-line';
import { LINES } from './row-view';

const MARGINS = 2 * SPACE.lg;
/** The margins beside the words of a bubble, with those inside it. */
const BUBBLE_MARGINS = MARGINS + SPACE.xxxl + 2 * (SPACE.md + 2);
/** The margins beside the words of a divider, with its lines. */
const DIVIDER_MARGINS = MARGINS + 72;

/** The margins above and below every row but the quiet lines. */
const ROW_MARGINS = 2 * (SPACE.xs + 2);
/** The height of a bubble without its words, and that of the keys under a reply. */
const BUBBLE = 24;
const REPLY_KEYS = 32;
/** The height of a line of small words in or above a bubble, and of the line with the sender's name. */
const SMALL_LINE = 20;
const SENDER_HEAD = 24;

/** About how high a row will be, if that can be told: its words, and the margins and keys around them. */
export function rowHeight(row: ConversationRow) {
  switch (row.kind) {
    case 'you': {
      const { text, sender, senderHead, from, forkedFrom, github, resumed, attachments, quotes, note } = row;
      if (!text || attachments.length > 0) return undefined;
      const smallLines = [sender && !senderHead, from || forkedFrom || github || resumed, quotes > 0, note];
      const besides = BUBBLE + (senderHead ? SENDER_HEAD : 0) + SMALL_LINE * smallLines.filter(Boolean).length;
      return ROW_MARGINS + besides + textHeight(text, BUBBLE_MARGINS);
    }
    case 'agent':
      return ROW_MARGINS + REPLY_KEYS + markdownHeight(row.text, MARGINS);
    case 'notice':
      return ROW_MARGINS + 2 * SPACE.xxs + textHeight(row.text, DIVIDER_MARGINS, 'caption');
    case 'todos':
      return ROW_MARGINS + QUIET_LINE_HEIGHT;
    case 'pull':
      return row.card.state === 'asked' ? undefined : ROW_MARGINS + QUIET_LINE_HEIGHT;
    default:
      return LINES.has(row.kind) ? HIT : undefined;
  }
}
