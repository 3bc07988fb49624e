const TOKEN = /`[^`]+`|\\\||\||[^`\\|]+|[`\\]/g;

/** The cells of one table line. A "|" inside a code span, and one written as "\|", is part of its cell. */
export function splitCells(line: string): string[] {
  const parts = [''];
  for (const token of line.trim().match(TOKEN) ?? []) {
    if (token === '|') parts.push('');
    else parts[parts.length - 1] += token;
  }
  const cells = parts.map((part) => part.replaceAll('\\|', '|').trim());
  if (cells.length > 1 && cells[0] === '' && line.trimStart().startsWith('|')) cells.shift();
  if (cells.length > 1 && cells.at(-1) === '') cells.pop();
  return cells;
}
