// A markdown text without its marks: for previews, copies and search.
import type { MarkdownBlock, MarkdownInline, MarkdownItem } from './markdown-tree';
import { parseMarkdown } from './parse-markdown';

export const plainText = (markdown: string): string => blocksText(parseMarkdown(markdown));

const blocksText = (blocks: MarkdownBlock[]): string => blocks.map(blockText).filter(Boolean).join('\n');

/** A link gives its label, not its address. */
export const inlinesText = (inlines: MarkdownInline[]): string =>
  inlines.map((node) => ('text' in node ? node.text : inlinesText(node.children))).join('');

/** The number stays, as it may be the day of a date. */
const itemText = ({ number, done, blocks }: MarkdownItem) =>
  (number === undefined ? '' : `${number}. `) + (done === undefined ? '' : done ? '[x] ' : '[ ] ') + blocksText(blocks);

function blockText(block: MarkdownBlock): string {
  switch (block.type) {
    case 'code':
      return block.text;
    case 'list':
      return block.items.map(itemText).join('\n');
    case 'table':
      return [block.header, ...block.rows].map((row) => row.map(inlinesText).join(', ')).join('\n');
    case 'rule':
      return '';
    default:
      return inlinesText(block.inlines);
  }
}
