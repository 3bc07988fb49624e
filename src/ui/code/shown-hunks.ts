import type { DiffHunk } from './parse-diff';

/** How many rows a file's hunks take: one for each header and each line. */
export const rowsOf = (hunks: DiffHunk[]): number => hunks.reduce((sum, hunk) => sum + 1 + hunk.lines.length, 0);

/** The hunks from the first on, cut so that they take no more than `room` rows. */
export function shownHunks(hunks: DiffHunk[], room: number): DiffHunk[] {
  const shown: DiffHunk[] = [];
  let left = room;
  for (const { header, lines } of hunks) {
    if (left <= 0) break;
    const hunk = { header, lines: lines.slice(0, left - 1) };
    shown.push(hunk);
    left -= 1 + hunk.lines.length;
  }
  return shown;
}
