import type { ThreadDiff } from '@/core/hub/threads/records';
import type { DiffFile } from '@/ui/code/parse-diff';
import { parseDiff } from '@/ui/code/parse-diff';

const parsed = new WeakMap<ThreadDiff, DiffFile[]>();

/** An answer is parsed once, for the list of changes and for each file that is opened from it. */
export function parsedFiles(answer: ThreadDiff) {
  const files = parsed.get(answer) ?? parseDiff(answer.diff);
  parsed.set(answer, files);
  return files;
}

export const findFile = (files: DiffFile[], path: string) => files.find((file) => file.path === path);

export const fileCounts = (files: DiffFile[]) =>
  new Map(files.map(({ path, added, removed }) => [path, { added, removed }]));
