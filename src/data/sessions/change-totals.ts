import { parseDiff } from '@/ui/code/parse-diff';

/** How much a unified diff changes. */
export function changeTotals(diff: string) {
  const files = parseDiff(diff);
  return {
    added: files.reduce((sum, file) => sum + file.added, 0),
    removed: files.reduce((sum, file) => sum + file.removed, 0),
    files: files.length,
  };
}
