// Cuts a very long text after its first part. A phone that has to draw all of it at once would stand still.
import type { MarkdownBlock, MarkdownInline, MarkdownItem } from './markdown-tree';

/** This many letters count as one part. */
const LETTERS = 100;

/**
 * The first blocks of a text, with at most `room` parts, and whether something was left out. A block that is complete
 * stays the same object.
 */
export function firstParts(blocks: MarkdownBlock[], room: number): { blocks: MarkdownBlock[]; more: boolean } {
  let more = false;

  function take<Part>(parts: Part[], cut: (part: Part) => Part): Part[] {
    const taken: Part[] = [];
    for (const part of parts) {
      if (room <= 0) more = true;
      if (more) break;
      room--;
      const piece = cut(part);
      taken.push(more ? piece : part);
    }
    return taken;
  }

  function cutWords(text: string): string {
    const letters = Math.ceil(room + 1) * LETTERS;
    room -= text.length / LETTERS;
    more = text.length > letters;
    return more ? text.slice(0, letters) : text;
  }

  const cutInlines = (inlines: MarkdownInline[]): MarkdownInline[] =>
    take(inlines, (node) =>
      'text' in node ? { ...node, text: cutWords(node.text) } : { ...node, children: cutInlines(node.children) },
    );
  const cutItem = (item: MarkdownItem) => ({ ...item, blocks: take(item.blocks, cutBlock) });

  function cutBlock(block: MarkdownBlock): MarkdownBlock {
    switch (block.type) {
      case 'list':
        return { ...block, items: take(block.items, cutItem) };
      case 'table':
        return { ...block, rows: take(block.rows, (row) => row.map(cutInlines)) };
      case 'code':
      case 'rule':
        return block;
      default:
        return { ...block, inlines: cutInlines(block.inlines) };
    }
  }

  return { blocks: take(blocks, cutBlock), more };
}
