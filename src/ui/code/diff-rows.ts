// A file of a diff as rows of one height, and what else there is to say of it.
import { dotted } from '@/lib/dotted';

import { cutLine } from './code-lines';
import type { DiffFile, HunkLine } from './parse-diff';

/** `goesOn`: the line has begun in a row above. */
type LineRow = HunkLine & { goesOn?: boolean };

/** For most lines this is the object of the parsed file itself, as there can be tens of thousands. */
export type DiffRow = LineRow | { kind: 'hunk'; text: string };

/** How many lines a file has, with those that head its hunks. */
export const lineCount = ({ hunks }: DiffFile) => hunks.reduce((sum, { lines }) => sum + 1 + lines.length, 0);

export function diffRows({ hunks }: DiffFile): DiffRow[] {
  const rows: DiffRow[] = [];
  for (const { header, lines } of hunks) {
    rows.push({ kind: 'hunk', text: header });
    for (const line of lines) rows.push(...lineRows(line));
  }
  return rows;
}

/** A line as the rows that it takes. Most take one. */
export function lineRows<Line extends Pick<HunkLine, 'kind' | 'text'>>(line: Line): (Line | LineRow)[] {
  const [text = '', ...others] = cutLine(line.text);
  if (others.length === 0) return [line];
  return [{ ...line, text }, ...others.map((rest) => ({ kind: line.kind, text: rest, goesOn: true }))];
}

/** What happened to a file besides its lines. Empty for most. */
export const fileDeeds = ({ oldPath, copied, newMode, empty }: DiffFile) =>
  dotted(
    oldPath && `${copied ? 'Copied' : 'Renamed'} from ${oldPath}`,
    newMode && `Mode changed to ${newMode}`,
    empty && 'An empty file',
  );
