import { lineTotals } from '@/ui/code/line-totals';
import { parseDiff } from '@/ui/code/parse-diff';

/** How much a unified diff changes. */
export function changeTotals(diff: string) {
  const files = parseDiff(diff);
  return { ...lineTotals(files), files: files.length };
}
