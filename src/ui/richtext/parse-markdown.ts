// Reads the markdown that people and agents write: a small subset, in linear time on any text.
import type { ColumnAlign, MarkdownBlock } from './markdown-tree';
import { parseInline } from './parse-inline';
import { splitCells } from './split-cells';

export const parseMarkdown = (text: string): MarkdownBlock[] => markdownReader()(text);

/**
 * Reads one text that may grow, as a streamed reply does: then only its end is parsed again, and the blocks before it
 * stay the same records.
 */
export function markdownReader(): (text: string) => MarkdownBlock[] {
  let read = '';
  let blocks: MarkdownBlock[] = [];
  /** Where in the text each block begins. */
  let starts: number[] = [];

  return (text) => {
    const plain = text.replace(/\r\n?/g, '\n');
    if (plain === read) return blocks;
    // What is added can turn the last line into something else, and so touch the last block and the one before it.
    const kept = plain.startsWith(read) ? Math.max(blocks.length - 2, 0) : 0;
    let offset = kept > 0 ? (starts[kept] ?? 0) : 0;
    read = plain;
    blocks = blocks.slice(0, kept);
    starts = starts.slice(0, kept);
    const lines = plain.slice(offset).split('\n');
    for (let at = 0; at < lines.length;) {
      const [block, end] = blockAt(lines, at);
      if (block) {
        blocks.push(block);
        starts.push(offset);
      }
      for (; at < end; at++) offset += (lines[at] ?? '').length + 1;
    }
    return blocks;
  };
}

type LineKind = 'blank' | 'fence' | 'heading' | 'rule' | 'bullet' | 'number' | 'quote' | 'text';

const FENCE = /^(?:```|~~~)\s*[\w+-]*$/;
const HEADING = /^#{1,6}\s/;
const RULE = /^(?:-{3,}|\*{3,}|_{3,})$/;
const ITEM = /^\s*(?:[-*+]|\d+[.)])\s+/;
const QUOTE = /^\s*>\s?/;
const SEPARATOR = /^:?-+:?$/;

function kindOf(line: string): LineKind {
  const trimmed = line.trim();
  switch (trimmed[0]) {
    case undefined:
      return 'blank';
    case '`':
    case '~':
      return FENCE.test(trimmed) ? 'fence' : 'text';
    case '#':
      return HEADING.test(line) ? 'heading' : 'text';
    case '>':
      return 'quote';
    case '-':
    case '*':
    case '_':
    case '+':
      if (RULE.test(trimmed.replace(/\s+/g, ''))) return 'rule';
      return ITEM.test(line) ? 'bullet' : 'text';
    default:
      return ITEM.test(line) ? 'number' : 'text';
  }
}

/** The block that begins at a line (none for a blank line), and the line after it. */
function blockAt(lines: string[], at: number): [MarkdownBlock | null, number] {
  const line = lines[at] ?? '';
  const kind = kindOf(line);
  switch (kind) {
    case 'blank':
      return [null, at + 1];
    case 'fence':
      return codeAt(lines, at);
    case 'heading': {
      const level = line.search(/\s/);
      return [{ type: 'heading', level, inlines: parseInline(line.slice(level).trimStart()) }, at + 1];
    }
    case 'rule':
      return [{ type: 'rule' }, at + 1];
    case 'bullet':
    case 'number': {
      const end = endOfRun(lines, at, kind);
      const items = lines.slice(at, end).map((item) => parseInline(item.replace(ITEM, '')));
      return [{ type: 'list', ordered: kind === 'number', items }, end];
    }
    case 'quote': {
      const end = endOfRun(lines, at, kind);
      const quoted = lines.slice(at, end).map((quote) => quote.replace(QUOTE, ''));
      return [{ type: 'quote', inlines: parseInline(quoted.join('\n')) }, end];
    }
    case 'text':
      return startsTable(lines, at) ? tableAt(lines, at) : paragraphAt(lines, at);
  }
}

function endOfRun(lines: string[], at: number, kind: LineKind): number {
  let end = at + 1;
  while (kindOf(lines[end] ?? '') === kind) end++;
  return end;
}

function codeAt(lines: string[], at: number): [MarkdownBlock, number] {
  const opening = (lines[at] ?? '').trim();
  const mark = opening.slice(0, 3);
  let end = at + 1;
  while (end < lines.length && !lines[end]?.trimStart().startsWith(mark)) end++;
  return [{ type: 'code', lang: opening.slice(3).trim(), text: lines.slice(at + 1, end).join('\n') }, end + 1];
}

function paragraphAt(lines: string[], at: number): [MarkdownBlock, number] {
  let end = at + 1;
  while (kindOf(lines[end] ?? '') === 'text' && !startsTable(lines, end)) end++;
  return [{ type: 'paragraph', inlines: parseInline(lines.slice(at, end).join('\n')) }, end];
}

function startsTable(lines: string[], at: number): boolean {
  const [line = '', next = ''] = [lines[at], lines[at + 1]];
  if (!line.includes('|') || !next.includes('|')) return false;
  const separator = splitCells(next);
  return separator.every((cell) => SEPARATOR.test(cell)) && splitCells(line).length === separator.length;
}

function tableAt(lines: string[], at: number): [MarkdownBlock, number] {
  const [header = [], separator = []] = lines.slice(at, at + 2).map(splitCells);
  const end = endOfRows(lines, at, header.length);
  const rows = lines.slice(at + 2, end).map((line) => {
    const cells = splitCells(line);
    return header.map((_, column) => parseInline(cells[column] ?? ''));
  });
  return [
    { type: 'table', aligns: separator.map(alignOf), header: header.map((cell) => parseInline(cell)), rows },
    end,
  ];
}

/**
 * Short rows are filled up, so a very wide head over many rows of one "|" would make millions of cells out of one
 * message. A table ends where it would have more than two cells for each of its characters.
 */
function endOfRows(lines: string[], at: number, columns: number): number {
  let characters = (lines[at] ?? '').length + (lines[at + 1] ?? '').length;
  for (let end = at + 2; ; end++) {
    const line = lines[end] ?? '';
    characters += line.length + 1;
    if (!line.includes('|') || kindOf(line) !== 'text' || (end - at) * columns > 2 * characters) return end;
  }
}

function alignOf(separator: string): ColumnAlign | undefined {
  const left = separator.startsWith(':');
  if (separator.endsWith(':')) return left ? 'center' : 'right';
  return left ? 'left' : undefined;
}
