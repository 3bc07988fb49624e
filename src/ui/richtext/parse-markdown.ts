// Reads the markdown that people and agents write: a small subset, in linear time on any text.
import { growingLines } from './growing-lines';
import type { LineKind } from './markdown-lines';
import { codeFollower, fenceOf, indentOf, ITEM, kindOf, outdent } from './markdown-lines';
import type { ColumnAlign, MarkdownBlock, MarkdownItem } from './markdown-tree';
import { parseInline } from './parse-inline';
import { splitCells } from './split-cells';

export const parseMarkdown = (text: string): MarkdownBlock[] => markdownReader()(text);

/**
 * Gives a function that reads one text, which may grow, as a streamed reply does. Only its end is then parsed again,
 * and the blocks before that stay the same objects.
 */
export function markdownReader(): (text: string, growing?: boolean) => MarkdownBlock[] {
  let read = '';
  let grew = false;
  let blocks: MarkdownBlock[] = [];
  /** Where in the text each block begins. */
  let starts: number[] = [];

  return (text, growing = false) => {
    const plain = text.replace(/\r\n?/g, '\n');
    if (plain === read && growing === grew) return blocks;
    // Words that are added can turn the last line into something else. That can change the last block and the one
    // before it.
    const kept = plain.startsWith(read) ? Math.max(blocks.length - 2, 0) : 0;
    let offset = kept > 0 ? (starts[kept] ?? 0) : 0;
    read = plain;
    grew = growing;
    blocks = blocks.slice(0, kept);
    starts = starts.slice(0, kept);
    const written = plain.slice(offset).split('\n');
    const lines = growing ? growingLines(written) : written;
    for (let at = 0; at < lines.length;) {
      const [block, end] = blockAt(lines, at, 0);
      if (block) {
        blocks.push(block);
        starts.push(offset);
      }
      for (; at < end; at++) offset += (lines[at] ?? '').length + 1;
    }
    return blocks;
  };
}

const TASK = /^\[([ xX])\]\s+/;
const QUOTE = /^\s*>\s?/;
const SEPARATOR = /^:?-+:?$/;

/** A line that is indented by this much more than an item belongs to that item. */
const INSIDE = 2;
/** Each level of a list reads its lines again, so deeper levels are read as words. */
const DEEPEST = 8;

/** The block that begins at a line (none for a blank line), and the line after it. `depth` counts the lists around it. */
function blockAt(lines: string[], at: number, depth: number): [MarkdownBlock | null, number] {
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
    case 'number':
      return listAt(lines, at, kind, depth);
    case 'quote': {
      let end = at + 1;
      while (kindOf(lines[end] ?? '') === kind) end++;
      const quoted = lines.slice(at, end).map((quote) => quote.replace(QUOTE, ''));
      return [{ type: 'quote', inlines: parseInline(quoted.join('\n')) }, end];
    }
    case 'text':
      return startsTable(lines, at) ? tableAt(lines, at) : paragraphAt(lines, at);
  }
}

function listAt(lines: string[], start: number, kind: LineKind, depth: number): [MarkdownBlock, number] {
  const items: MarkdownItem[] = [];
  let inside = Infinity;
  let ones = 0;
  let end = start;
  for (let at = start; at < lines.length; at++) {
    const line = lines[at] ?? '';
    if (line.trim() === '') continue;
    if (kindOf(line) !== kind || indentOf(line) >= inside) break;
    inside = Math.min(inside, indentOf(line) + INSIDE);
    const [marker = '', digits] = ITEM.exec(line) ?? [];
    const words = line.slice(marker.length);
    const task = TASK.exec(words);
    end = endOfItem(lines, at, words, inside);
    // Many people write "1. 1. 1." and leave the counting to the reader. Any other number is meant as it stands: in many
    // languages a line that begins with a date looks like an item.
    ones = digits === '1' ? ones + 1 : 0;
    items.push({
      number: ones > 1 ? String(ones) : digits,
      done: task ? task[1] !== ' ' : undefined,
      blocks: itemBlocks(words.slice(task?.[0].length ?? 0), lines.slice(at + 1, end), depth),
    });
    at = end - 1;
  }
  const loose = lines.slice(start, end).some((line) => line.trim() === '');
  return [{ type: 'list', ordered: kind === 'number', loose, items }, end];
}

/**
 * The line after an item. Blank and indented lines belong to the item, and so does a block of code up to its end, whose
 * lines are not always indented.
 */
function endOfItem(lines: string[], start: number, words: string, inside: number): number {
  let end = fenceOf(words) ? endOfCode(lines, start, words) : start + 1;
  for (let at = end; at < lines.length; at++) {
    const line = lines[at] ?? '';
    if (line.trim() === '') continue;
    if (indentOf(line) < inside) break;
    end = fenceOf(line) ? endOfCode(lines, at, line) : at + 1;
    at = end - 1;
  }
  return end;
}

function itemBlocks(words: string, more: string[], depth: number): MarkdownBlock[] {
  const margin = more.reduce((least, line) => (line.trim() === '' ? least : Math.min(least, indentOf(line))), Infinity);
  const lines = [words, ...more.map((line) => outdent(line, margin))];
  if (depth === DEEPEST) return [{ type: 'paragraph', inlines: parseInline(lines.join('\n')) }];
  const blocks: MarkdownBlock[] = [];
  for (let at = 0; at < lines.length;) {
    const [block, end] = blockAt(lines, at, depth + 1);
    if (block) blocks.push(block);
    at = end;
  }
  return blocks;
}

function codeAt(lines: string[], at: number): [MarkdownBlock, number] {
  const opening = lines[at] ?? '';
  const end = endOfCode(lines, at, opening);
  const text = lines.slice(at + 1, end - 1).map((line) => outdent(line, indentOf(opening)));
  return [{ type: 'code', lang: fenceOf(opening)?.lang ?? '', text: text.join('\n') }, end];
}

/** The line after the one that closes the block. If none does, the code goes on to the end of the text. */
function endOfCode(lines: string[], start: number, opening: string): number {
  const follow = codeFollower();
  follow(opening);
  let end = start + 1;
  while (end < lines.length && follow(lines[end] ?? '')) end++;
  return end + 1;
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
 * The line after a table. Short rows are filled up, so a very wide head over many rows of one "|" would make millions
 * of cells out of one message. So a table ends where it would have more than two cells for each of its characters.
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
