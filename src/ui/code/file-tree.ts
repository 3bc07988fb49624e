// A tree of files that is loaded one folder at a time, as the rows of one list.
import { ancestorsOf, joinChild } from './file-paths';

export interface FolderEntry {
  name: string;
  dir: boolean;
  size?: number;
}

/** The loaded entries of a folder in the order to show, or undefined while it is not loaded. */
export type Children = (folder: string) => readonly FolderEntry[] | undefined;

export type TreeRow = EntryRow | NoteRow;

export interface EntryRow extends FolderEntry {
  kind: 'entry';
  key: string;
  path: string;
  /** 0 for what lies in the root. */
  depth: number;
  open: boolean;
  /** How this very path was changed. */
  tint?: string;
  /** A folder with a change somewhere below it. */
  changed: boolean;
}

export interface NoteRow {
  kind: 'note';
  key: string;
  text: string;
  depth: number;
}

export const TREE_TEXT = { loading: 'Loading…', empty: 'Empty' };

/** The visible rows. `statuses` holds the change status of each changed file by its path. */
export function treeRows(
  children: Children,
  openFolders: ReadonlySet<string>,
  statuses: ReadonlyMap<string, string>,
): TreeRow[] {
  const changedFolders = new Set([...statuses.keys()].flatMap(ancestorsOf));
  const rows: TreeRow[] = [];

  function walk(folder: string, depth: number) {
    const entries = children(folder);
    if (!entries?.length) {
      const text = entries ? TREE_TEXT.empty : TREE_TEXT.loading;
      if (!entries || folder !== '') rows.push({ kind: 'note', key: `${folder}/…`, text, depth });
      return;
    }
    for (const { name, dir, size } of entries) {
      const path = joinChild(folder, name);
      const open = dir && openFolders.has(path);
      const changed = dir && changedFolders.has(path);
      rows.push({ kind: 'entry', key: path, path, name, dir, size, depth, open, tint: statuses.get(path), changed });
      if (open) walk(path, depth + 1);
    }
  }

  walk('', 0);
  return rows;
}
