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

/** The table in monospace columns. */
export function tableAligned(table: MarkdownTable): AlignedTable {
  const { aligns, header, rows } = tableGrid(table);
  const lines = [header, ...rows].map((row) => row.map(onOneLine));
  const widths = header.map((_, column) =>
    lines.reduce((max, row) => Math.max(max, textColumns(row[column] ?? '')), 1),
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

const ALIGN_MARKS = { left: ':---', center: ':---:', right: '---:', none: '---' };

export function tableMarkdown(table: MarkdownTable): string {
  const { aligns, header, rows } = tableGrid(table);
  const line = (cells: string[]) => `| ${cells.join(' | ')} |`;
  const written = [header, ...rows].map((row) => line(row.map((text) => text.replaceAll('|', '\\|'))));
  written.splice(1, 0, line(header.map((_, column) => ALIGN_MARKS[aligns[column] ?? 'none'])));
  return written.join('\n');
}

export function tableCsv(table: MarkdownTable): string {
  const { header, rows } = tableGrid(table);
  const field = (text: string) => (/[",\r\n]/.test(text) ? `"${text.replaceAll('"', '""')}"` : text);
  return [header, ...rows].map((row) => row.map(field).join(',')).join('\r\n');
}

const CELL = 'border:1px solid #d0d0d0;padding:6px 10px';
const HEADER_STYLE = `${CELL};background:#f3f3f3;color:#1a1a1a;font-weight:600;vertical-align:top`;
const BODY_STYLE = `${CELL};vertical-align:top`;

/** The table for a page or a mail, with its styles in place. */
export function tableHtml(table: MarkdownTable): string {
  const { aligns, header, rows } = tableGrid(table);
  const line = (tag: string, style: string, cells: string[]) => {
    const drawn = cells.map(
      (text, column) => `<${tag} style="${style};text-align:${aligns[column] ?? 'left'}">${escapeHtml(text)}</${tag}>`,
    );
    return `<tr>${drawn.join('')}</tr>`;
  };
  const head = line('th', HEADER_STYLE, header);
  const body = rows.map((row) => line('td', BODY_STYLE, row)).join('');
  const style = 'border-collapse:collapse;font-family:inherit;font-size:14px';
  return `<table style="${style}"><thead>${head}</thead><tbody>${body}</tbody></table>`;
}
