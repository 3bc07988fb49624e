// Source text as rows that can be drawn: how long and how wide a row may be, and which words are marked in it.
import { verbatimText } from '@/ui/components/text/verbatim-text';

/** Android lays out all of a text before it draws any, and a minified file is one line of up to a million characters. */
const ROW_LENGTH = 1000;
const TAB_WIDTH = 4;

/** Cuts a line into the texts of its rows. */
export function cutLine(line: string): string[] {
  if (line.length <= ROW_LENGTH) return [line];
  return line.match(LONG_ROWS) ?? [];
}

/** With the flag "u" the pattern cuts no character in two. */
const LONG_ROWS = new RegExp(`[^]{1,${ROW_LENGTH}}`, 'gu');

/** With marks that turn the direction of writing, code reads otherwise than it runs. */
const TURNS = /[\u202a-\u202e\u2066-\u2069]/g;

/**
 * A row as it is drawn: with such marks to be seen, and blanks in the place of tabs, as phones draw a tab in a width that
 * does not depend on the font.
 */
export function drawnRow(text: string): string {
  const row = text.replace(TURNS, verbatimText);
  if (!row.includes('\t')) return row;
  const parts = row.split('\t');
  const last = parts.pop();
  return parts.map((part) => part.padEnd(part.length + TAB_WIDTH - (part.length % TAB_WIDTH))).join('') + last;
}

/** Letters from India to Japan, and emoji. The code font has none of them, and those of other fonts are wider. */
const WIDE = /[\u0900-\u1fff\u2e80-\udbff\ue000-\uffff]/g;

/** How many columns a row takes at most. */
export function columnsOf(row: string): number {
  const drawn = drawnRow(row);
  return drawn.length + (drawn.match(WIDE)?.length ?? 0);
}

/**
 * Where a drawn row seems to end, although it goes on: blanks stand at the edge of what is in sight, or a screen or more
 * further on.
 */
export function falseEnds(drawn: string, inSight: number): number[] {
  const row = drawn.trimEnd().replace(WIDE, '$&$&');
  const ends: number[] = [];
  for (let end = inSight; end > 0 && end < row.length; end += inSight) {
    if (row.slice(end - 1, end + 1).trim() === '') ends.push(end);
  }
  return ends;
}

export const mostColumns = (rows: readonly { text: string }[]) =>
  rows.reduce((most, { text }) => (text.length * TAB_WIDTH > most ? Math.max(most, columnsOf(text)) : most), 0);

export interface CodeRow {
  /** The line's number, from 1. */
  n: number;
  text: string;
  /** The line has begun in a row above. */
  goesOn: boolean;
}

export function codeRows(text: string): CodeRow[] {
  const lines = text.split('\n');
  if (lines.length > 1 && lines.at(-1) === '') lines.pop();
  return lines.flatMap((line, index) => cutLine(line).map((row, at) => ({ n: index + 1, text: row, goesOn: at > 0 })));
}

export interface MarkedPart {
  text: string;
  match: boolean;
}

/** A text cut where one of the words of `mark` stands. */
export const highlightParts = (text: string, mark: string) => cutAtWords(text, mark.split(/\s+/));

/** A text cut where one of the words stands, in any letter case. Joined, the parts give the text back. */
export function cutAtWords(text: string, wanted: string[]): MarkedPart[] {
  const words = wanted.filter(Boolean);
  if (words.length === 0) return [{ text, match: false }];
  const literal = words.map((word) => word.replace(/[\\^$.*+?()[\]{}|]/g, '\\$&'));
  // As the pattern is in brackets, the matches stay in the list, at its odd places.
  return text
    .split(new RegExp(`(${literal.join('|')})`, 'i'))
    .map((part, index) => ({ text: part, match: index % 2 === 1 }))
    .filter((part) => part.text !== '');
}
