// The rows of the list of changes, from the diff of each repository.
import type { ThreadDiff } from '@/core/hub/threads/records';
import type { ThreadRepo } from '@/core/session/thread';
import { sum } from '@/lib/sum';
import { lineTotals } from '@/ui/code/line-totals';

import { DIFF_TEXT } from './diff-text';
import { fileCounts, parsedFiles } from './parsed-files';
import { hiddenTestsText, isTestFile, withoutTests } from './test-files';

export interface RepoChanges {
  repo: string;
  info?: ThreadRepo;
  diff?: ThreadDiff;
  /**
   * Can stand beside a diff, when a later read fails after an earlier one succeeded.
   */
  error?: Error | null;
}

export interface LineCounts {
  added: number;
  removed: number;
}

export type ChangedFile = ThreadDiff['files'][number];

/**
 * Keys begin with the kind of row and the repository, so the same path in two repositories gives
 * two different keys.
 */
export type ChangeItem = { key: string; repo: string } & (
  | ({ kind: 'repo'; branch: string; base: string; files: number } & LineCounts)
  | { kind: 'file'; file: ChangedFile; counts?: LineCounts; first: boolean; last: boolean }
  | { kind: 'note'; text: string }
  | { kind: 'waiting'; error: Error | null }
);

/** `files` and the lines count what is shown; `tests` counts the test files, hidden or not. */
export function changeItems(entries: RepoChanges[], noneText: string, hideTests: boolean) {
  const parts = entries.map((entry) => repoItems(entry, noneText, hideTests));
  const items = parts.flatMap((part) => part.items);
  // A file or a waiting row keeps the list. One repository with nothing but a hidden test has only
  // notes, so it is emptied; with two repositories each keeps its heading and notes.
  const bare = entries.length <= 1 && !items.some(({ kind }) => kind === 'file' || kind === 'waiting');
  return {
    // With one repository and nothing in it, the list says so once, in its empty state.
    items: bare ? [] : items,
    ...lineTotals(parts),
    files: sum(parts.map(({ files }) => files)),
    tests: sum(entries.map(({ diff }) => diff?.files.filter(isTestFile).length ?? 0)),
  };
}

/**
 * Builds the rows of one repository in the order they are shown: heading, waiting or failure,
 * files, notes. The totals go on the heading and back to the caller, so both count the same files.
 */
function repoItems({ repo, info, diff, error = null }: RepoChanges, noneText: string, hideTests: boolean) {
  const counts = fileCounts(diff ? parsedFiles(diff) : []);
  const { shown, hidden } = withoutTests(diff?.files ?? [], hideTests);
  // A file whose text is missing from the diff has no counts and adds no lines, but is still one
  // of the files.
  const totals = {
    ...lineTotals(shown.flatMap(({ path }) => counts.get(path) ?? [])),
    files: shown.length,
  };

  const items: ChangeItem[] = [];
  const note = (name: string, text: string) => items.push({ kind: 'note', key: `${name}:${repo}`, repo, text });
  // An unnamed repository gets no heading. For a named one the branch of the thread comes before
  // that of the diff.
  if (repo !== '') {
    const branch = info?.branch || diff?.branch || '';
    items.push({ kind: 'repo', key: `repo:${repo}`, repo, branch, base: info?.base ?? '', ...totals });
  }
  // Without an error this row means that the diff is still to come. With an error and an earlier
  // diff it stands above the files, which stay in the list.
  if (error || !diff) items.push({ kind: 'waiting', key: `wait:${repo}`, repo, error });
  shown.forEach((file, at) => {
    // A single file is both first and last, so its card is closed at both ends.
    const place = { first: at === 0, last: at === shown.length - 1 };
    items.push({ kind: 'file', key: `file:${repo}:${file.path}`, repo, file, counts: counts.get(file.path), ...place });
  });
  // Said only after a read that succeeded, as a failed one does not show that there are no
  // changes. Hidden tests count as nothing shown, so this note and the next can appear together.
  if (diff && !error && shown.length === 0) note('none', noneText);
  if (hidden > 0) note('tests', hiddenTestsText(hidden));
  if (diff?.truncated) note('cut', DIFF_TEXT.cut);
  return { items, ...totals };
}
