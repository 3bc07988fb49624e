// One file of a diff as rows of one height.
import { drawnLine } from '@/ui/code/code-lines';
import type { DiffFile, HunkLine } from '@/ui/code/parse-diff';

export const DIFF_TEXT = {
  binary: 'A binary file: no lines to show.',
  cut: 'This diff was too long and was cut.',
  none: 'No lines of this file are in this diff.',
};

/** The lines are those of the parsed file itself: there can be tens of thousands. */
export type DiffRow = HunkLine | { kind: 'note' | 'hunk'; text: string };

export function diffRows({ binary, hunks }: DiffFile): DiffRow[] {
  if (binary) return [{ kind: 'note', text: DIFF_TEXT.binary }];
  const rows: DiffRow[] = [];
  for (const { header, lines } of hunks) {
    rows.push({ kind: 'hunk', text: header });
    for (const line of lines) rows.push(line);
  }
  return rows;
}

/** Of the widest row. A note stays within the window. */
export function diffWidth(rows: DiffRow[], characterWidth: number, gutter: number) {
  let longest = 0;
  for (const { kind, text } of rows) {
    if (kind !== 'note') longest = Math.max(longest, drawnLine(text).length + (kind === 'hunk' ? 0 : 2));
  }
  return Math.ceil(gutter + longest * characterWidth);
}
