import type { DiffHunk, HunkLine } from '../parse-diff';

export interface SplitRow {
  left?: HunkLine;
  right?: HunkLine;
}

/** A hunk side by side: a run of removed lines stands beside the run of added lines that follows it. */
export function splitRows(hunk: DiffHunk): SplitRow[] {
  const rows: SplitRow[] = [];
  let removed: HunkLine[] = [];
  let added: HunkLine[] = [];
  const flush = () => {
    const count = Math.max(removed.length, added.length);
    for (let index = 0; index < count; index++) rows.push({ left: removed[index], right: added[index] });
    removed = [];
    added = [];
  };
  for (const line of hunk.lines) {
    if (line.kind === 'context' || (line.kind === 'del' && added.length > 0)) flush();
    if (line.kind === 'context') rows.push({ left: line, right: line });
    else (line.kind === 'del' ? removed : added).push(line);
  }
  flush();
  return rows;
}
