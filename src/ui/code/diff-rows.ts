// A file of a diff as rows of one height, and what else there is to say of it.
import { dotted } from '@/lib/dotted';
import { markUnseen } from '@/ui/components/text/verbatim-text';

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
  const [text = '', ...others] = cutLine(withMarks(line.text));
  if (text === line.text) return [line];
  return [{ ...line, text }, ...others.map((rest) => ({ kind: line.kind, text: rest, goesOn: true }))];
}

/** What Windows puts before the first line of a file, and at the end of each. */
const FROM_WINDOWS = /^\ufeff|\r$/g;
const UNUSUAL = /[^\t -~]/;

/**
 * The invisible letters of a changed line are shown. Some of them end a line for a compiler alone: what follows them then
 * seems to be a part of the comment before.
 */
function withMarks(line: string) {
  const text = line.replace(FROM_WINDOWS, '');
  if (!UNUSUAL.test(text)) return line;
  return markUnseen(text)
    .map((part) => (part.mark === 'tab' ? '' : part.text))
    .join('');
}

/** What happened to a file besides its lines. Empty for most. */
export const fileDeeds = ({ oldPath, copied, newMode, empty }: DiffFile) =>
  dotted(
    oldPath && `${copied ? 'Copied' : 'Renamed'} from ${oldPath}`,
    newMode && `Mode changed to ${newMode}`,
    empty && 'An empty file',
  );
