// The touched files by folder, the latest first.
import type { ImportEdge, TouchedFile } from '@/data/sessions/records';
import { parentOf } from '@/ui/code/file-paths';
import { inCard } from '@/ui/components/lists/card-cell';

import type { FileKind } from './touched-files';
import { fileKind } from './touched-files';

/**
 * One touched file with its links, shared by the list rows and the file sheet.
 */
export interface GraphEntry {
  key: string;
  file: TouchedFile;
  kind: FileKind;
  imports: string[];
  importedBy: string[];
}

export interface GraphGroup {
  key: string;
  repo: string;
  folder: string;
  /** The log event of its latest touch. */
  last: number;
  /**
   * Holds at least one entry, since a group is created only when a file is about to go into it.
   */
  files: GraphEntry[];
}

/**
 * The repository is part of the key, because two repositories can each have a src/a.
 */
export const fileKey = ({ repo, path }: Pick<TouchedFile, 'repo' | 'path'>) => `${repo}:${path}`;

/** Every file with its imports both ways, by its key. */
export function graphEntries(files: TouchedFile[], edges: ImportEdge[]) {
  const entries = new Map<string, GraphEntry>();
  for (const file of files) {
    const key = fileKey(file);
    entries.set(key, { key, file, kind: fileKind(file), imports: [], importedBy: [] });
  }
  // Runs after every entry exists, so the order of the files does not matter. An end that was not
  // touched has no entry and is skipped, but the other end still lists its path. Links can
  // therefore name files that are not in the map.
  for (const { repo, from, to } of edges) {
    entries.get(fileKey({ repo, path: from }))?.imports.push(to);
    entries.get(fileKey({ repo, path: to }))?.importedBy.push(from);
  }
  return entries;
}

/**
 * Groups are ordered by their latest touch, and so are the files within each. Hidden kinds are
 * skipped before grouping, so they neither leave empty folders nor lift a folder by their own
 * touches.
 */
export function graphGroups(entries: Iterable<GraphEntry>, hidden: readonly FileKind[]): GraphGroup[] {
  const groups = new Map<string, GraphGroup>();
  for (const entry of entries) {
    if (hidden.includes(entry.kind)) continue;
    const { repo, path, last_seq } = entry.file;
    const folder = parentOf(path);
    const key = fileKey({ repo, path: folder });
    const group = groups.get(key) ?? { key, repo, folder, last: 0, files: [] };
    group.files.push(entry);
    group.last = Math.max(group.last, last_seq);
    groups.set(key, group);
  }
  // Sorting in place is fine here: these arrays were built above, and the caller's entries are not
  // reordered.
  for (const { files } of groups.values()) files.sort((a, b) => b.file.last_seq - a.file.last_seq);
  return [...groups.values()].sort((a, b) => b.last - a.last);
}

export type GraphItem = { key: string } & (
  { kind: 'folder'; group: GraphGroup } | { kind: 'file'; entry: GraphEntry; first: boolean; last: boolean }
);

/**
 * Flattens the groups for one list, each heading followed by its files. The prefixes keep a
 * folder's key from ever equalling a file's, and inCard adds the `first` and `last` that file
 * items need.
 */
export const graphItems = (groups: GraphGroup[]) =>
  groups.flatMap((group): GraphItem[] => [
    { kind: 'folder', key: `folder:${group.key}`, group },
    ...inCard(group.files.map((entry) => ({ kind: 'file' as const, key: `file:${entry.key}`, entry }))),
  ]);
