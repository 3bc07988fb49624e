/*
 * Checks how a parsed markdown table is drawn in monospace columns and written as markdown, CSV
 * and HTML. The tables begin as markdown source and go through the real parser, so a change there
 * can fail these tests too.
 */
import type { MarkdownTable } from './markdown-tree';
import { parseMarkdown } from './parse-markdown';
import { tableAligned, textColumns } from './table-export';
import { tableCsv, tableHtml, tableMarkdown } from './web-page/table-export';

const table = (...lines: string[]) => parseMarkdown(lines.join('\n'))[0] as MarkdownTable;

test('columns are as wide as their widest text', () => {
  // The last row lacks its third cell and gets an empty one. "漢字" takes four columns, so the
  // centred "a" has three to spare: one goes before it, and the two behind it are trimmed off the
  // end of the line.
  const { text, html } = tableAligned(table('Name | Qty | 漢字', ':-- | --: | :-:', 'apple | 3 | a', '<kiwi> | 12'));
  const lines = ['Name    Qty  漢字', '------  ---  ----', 'apple     3   a', '<kiwi>   12'];
  expect(text).toBe(['```', ...lines, '```'].join('\n'));
  expect(html).toBe(`<pre>${lines.join('\n').replace('<kiwi>', '&lt;kiwi&gt;')}</pre>`);
});

test('an empty column is one wide, and the fence is longer than what it holds', () => {
  // Four backticks in a cell need a fence of five.
  expect(tableAligned(table('|| a', '-|-', '|| b ````')).text).toBe('`````\n   a\n-  ------\n   b ````\n`````');
});

test('one endless text does not fill up all rows', () => {
  // With the cap at 1000 columns a short row takes 1004 characters with its line break, about 5
  // million for all rows. Padded to the full 30,000 they would take about 150 million.
  const lines = [`${'a'.repeat(30_000)} | b`, '- | -', ...Array<string>(5000).fill('c | d')];
  expect(tableAligned(table(...lines)).text.length).toBeLessThan(6_000_000);
});

test.each([
  ['abc\t', 4],
  ['漢字', 4],
  ['e\u0301', 1],
  ['🚀\ufe0f', 2],
  ['a\u200bb', 2],
])('%j takes its monospace columns', (text, columns) => expect(textColumns(text)).toBe(columns));

test('a table as markdown, CSV and HTML', () => {
  // The row has three cells for four columns, so markdown and CSV both end it with an empty cell.
  const small = table('a\\|b | *c* | d | e', ':- | -: | :-: | -', '1,2 | "3" | `a|b`');
  expect(tableMarkdown(small)).toBe('| a\\|b | c | d | e |\n| :--- | ---: | :---: | --- |\n| 1,2 | "3" | a\\|b |  |');
  expect(tableCsv(small)).toBe('a|b,c,d,e\r\n"1,2","""3""",a|b,');
  const header =
    'border:1px solid #d0d0d0;padding:6px 10px;background:#f3f3f3;color:#1a1a1a;font-weight:600;vertical-align:top';
  expect(tableHtml(table('<a>|', '-:|', "'b'|"))).toBe(
    '<table style="border-collapse:collapse;font-family:inherit;font-size:14px">' +
      `<thead><tr><th style="${header};text-align:right">&lt;a&gt;</th></tr></thead>` +
      '<tbody><tr><td style="border:1px solid #d0d0d0;padding:6px 10px;vertical-align:top;text-align:right">&#39;b&#39;</td></tr></tbody></table>',
  );
});
