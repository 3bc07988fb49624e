import { textHeight } from '@/ui/components/text/text-height';

import { BLOCK_GAP, ITEM_GAP, ITEM_MARGIN } from './markdown-block-view';

/** Marks that are not drawn, and the addresses of links. */
const MARKS = /[*`[]|\]\([^()\n]*\)/g;
const ITEM_MARKS = /^ *(-|\d+\.) /gm;

/** About how high a text will be as `Markdown` shows it. Most blocks are words or lists. */
export const markdownHeight = (text: string, margins: number) =>
  text
    .replace(MARKS, '')
    .trim()
    .split(/\n\n+/)
    .reduce((height, block) => {
      const items = block.match(ITEM_MARKS)?.length ?? 0;
      const words = textHeight(block.replace(ITEM_MARKS, ''), items > 0 ? margins + ITEM_MARGIN : margins);
      return height + BLOCK_GAP + words + ITEM_GAP * Math.max(items - 1, 0);
    }, -BLOCK_GAP);
