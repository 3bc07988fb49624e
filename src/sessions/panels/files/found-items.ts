// What the two searches found, as the rows of a list.
import type { FileMatch, FileSearch } from '@/data/sessions/working-copy';
import { drawnRow } from '@/ui/code/code-lines';

import type { Ranked } from './use-ranked';

export type FoundItem = { key: string } & (
  | { kind: 'file' | 'heading'; path: string }
  | { kind: 'match'; match: FileMatch }
  | { kind: 'cut'; text: string }
  | { kind: 'none'; text: string }
);

/** The rows are keyed by their place. So a letter changes the words of the rows, and moves none. */
export function nameItems({ files, truncated, query }: Ranked): FoundItem[] {
  const found = files.map((path, at): FoundItem => ({
    kind: 'file',
    key: `f:${at}`,
    path,
  }));
  if (found.length === 0) found.push({ kind: 'none', key: 'none', text: `No file matches “${query}”` });
  if (truncated)
    found.push({ kind: 'cut', key: 'cut', text: 'Only the first 20,000 files of a repository are listed.' });
  return found;
}

/** How many characters a row shows, and how many of them may stand before the match. */
const ROOM = { all: 100, before: 12 };

/** The part of a found line that holds the match. */
export function foundText({ text, column }: FileMatch) {
  const indent = text.length - text.trimStart().length;
  const start = column - 1 - ROOM.before;
  const [from, mark] = start > indent + ROOM.before ? [start, '…'] : [indent, ''];
  return mark + drawnRow(text.slice(from, from + ROOM.all));
}

export interface MatchGroup {
  path: string;
  matches: FileMatch[];
}

/** The matches of each file, in the order of the files' first ones. */
export function groupMatches(matches: FileMatch[]): MatchGroup[] {
  const groups = new Map<string, MatchGroup>();
  for (const match of matches) {
    const group = groups.get(match.path);
    if (group) group.matches.push(match);
    else groups.set(match.path, { path: match.path, matches: [match] });
  }
  return [...groups.values()];
}

export function matchItems({ matches, truncated }: FileSearch, query: string): FoundItem[] {
  const found = groupMatches(matches).flatMap(({ path, matches: lines }): FoundItem[] => [
    { kind: 'heading', key: `g:${path}`, path },
    ...lines.map((match): FoundItem => ({ kind: 'match', key: `m:${path}:${match.line}:${match.column}`, match })),
  ]);
  if (found.length === 0) found.push({ kind: 'none', key: 'none', text: `Nothing holds “${query}”` });
  if (truncated) found.push({ kind: 'cut', key: 'cut', text: 'There were more lines: search for something narrower.' });
  return found;
}
