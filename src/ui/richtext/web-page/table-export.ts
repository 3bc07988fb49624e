/*
 * Writes a parsed table as markdown, as CSV or as HTML with inline styles. Each format starts from
 * the same grid of plain texts, in which short rows are already filled up, so emphasis and the
 * like are gone and columns can be matched by index. What differs is the escaping, which each
 * format does for itself.
 */
import { escapeHtml } from '../escape-html';
import type { MarkdownTable } from '../markdown-tree';
import { tableGrid } from '../table-export';

const ALIGN_MARKS = { left: ':---', center: ':---:', right: '---:', none: '---' };

export function tableMarkdown(table: MarkdownTable): string {
  const { aligns, header, rows } = tableGrid(table);
  const line = (cells: string[]) => `| ${cells.join(' | ')} |`;
  const written = [header, ...rows].map((row) => line(row.map((text) => text.replaceAll('|', '\\|'))));
  // The header is always the first line, so the marks land right below it even when there are no
  // rows.
  written.splice(1, 0, line(header.map((_, column) => ALIGN_MARKS[aligns[column] ?? 'none'])));
  return written.join('\n');
}

export function tableCsv(table: MarkdownTable): string {
  const { header, rows } = tableGrid(table);
  // Quotes inside a quoted field are doubled: "3" with its quotes becomes """3""".
  const field = (text: string) => (/[",\r\n]/.test(text) ? `"${text.replaceAll('"', '""')}"` : text);
  return [header, ...rows].map((row) => row.map(field).join(',')).join('\r\n');
}

const CELL = 'border:1px solid #d0d0d0;padding:6px 10px';
const HEADER_STYLE = `${CELL};background:#f3f3f3;color:#1a1a1a;font-weight:600;vertical-align:top`;
const BODY_STYLE = `${CELL};vertical-align:top`;

/** The table for a page or a mail, with its styles in place. */
export function tableHtml(table: MarkdownTable): string {
  const { aligns, header, rows } = tableGrid(table);
  // The alignment is written out even for left, as browsers centre header cells by default. Only
  // the cell text comes from the table's author, and it is escaped.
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
