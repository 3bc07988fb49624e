// The changes of a pull request as the files that a diff shows.
import type { GitHubPullFile } from '@/data/pulls/github/records';
import type { DiffFile } from '@/ui/code/parse-diff';
import { parseDiff } from '@/ui/code/parse-diff';

export function patchFile({ filename: path, patch, additions, deletions }: GitHubPullFile): DiffFile {
  // The header gets no file name: one such as "plan b/notes.md" would be cut in the wrong place.
  const [parsed] = patch ? parseDiff(`diff --git a/file b/file\n${patch}`) : [];
  if (parsed) return { ...parsed, path };
  return { path, binary: additions === 0 && deletions === 0, hunks: [], added: additions, removed: deletions };
}

export const orvaneDiffFiles = parseDiff;
