// A markdown table as text for other places: aligned in a code block, as markdown, CSV or HTML.
import { escapeHtml } from './escape-html';
import type { ColumnAlign, MarkdownTable } from './markdown-tree';
import { inlinesText } from './plain-text';

export interface TableGrid {
  aligns: MarkdownTable['aligns'];
  header: string[];
  /** Each row has one text for each column. */
  rows: string[][];
}

export function tableGrid({ aligns, header, rows }: MarkdownTable): TableGrid {
  return {
    aligns,
    header: header.map(inlinesText),
    rows: rows.map((row) => header.map((_, column) => inlinesText(row[column] ?? []))),
  };
}

export interface AlignedTable {
  /** Inside a code fence. */
  text: string;
  /** Inside a preformatted element. */
  html: string;
}

/** Longer texts make no column wider: each row is filled up with blanks to its width. */
const WIDEST = 1000;

/** The table in monospace columns. */
export function tableAligned(table: MarkdownTable): AlignedTable {
  const { aligns, header, rows } = tableGrid(table);
  const lines = [header, ...rows].map((row) => row.map(onOneLine));
  const widths = header.map((_, column) =>
    lines.reduce((max, row) => Math.max(max, Math.min(textColumns(row[column] ?? ''), WIDEST)), 1),
  );
  const drawn = lines.map((row) =>
    row
      .map((text, column) => padded(text, widths[column] ?? 1, aligns[column]))
      .join('  ')
      .trimEnd(),
  );
  drawn.splice(1, 0, widths.map((width) => '-'.repeat(width)).join('  '));
  const body = drawn.join('\n');
  const longestRun = (body.match(/`+/g) ?? []).reduce((max, run) => Math.max(max, run.length), 2);
  const fence = '`'.repeat(longestRun + 1);
  return { text: `${fence}\n${body}\n${fence}`, html: `<pre>${escapeHtml(body)}</pre>` };
}

const onOneLine = (text: string) => text.replace(/\s+/g, (blanks) => (/[\r\n]/.test(blanks) ? ' ' : blanks));

function padded(text: string, width: number, align: ColumnAlign | undefined): string {
  const room = Math.max(width - textColumns(text), 0);
  const before = align === 'right' ? room : align === 'center' ? Math.floor(room / 2) : 0;
  return ' '.repeat(before) + text + ' '.repeat(room - before);
}

const NO_WIDTH = /[\u200b-\u200d\ufe00-\ufe0f\p{Mn}]/u;
const DOUBLE_WIDTH =
  /[\u1100-\u115f\u2e80-\u303e\u3041-\u4dbf\u4e00-\ua4cf\uac00-\ud7a3\uf900-\ufaff\ufe30-\ufe4f\uff00-\uff60\uffe0-\uffe6\p{Extended_Pictographic}]/u;

/** How many monospace columns a text takes. */
export function textColumns(text: string): number {
  let columns = 0;
  for (const character of text) {
    if (!NO_WIDTH.test(character)) columns += DOUBLE_WIDTH.test(character) ? 2 : 1;
  }
  return columns;
}
