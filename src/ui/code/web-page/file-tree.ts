import { ancestorsOf, joinChild } from '../file-paths';
import type { Children, FolderEntry } from '../file-tree';

/** The entries of a folder that a name filter keeps: a folder stays while something loaded below it fits. */
export function filterEntries(
  folder: string,
  entries: readonly FolderEntry[],
  query: string,
  children: Children,
): readonly FolderEntry[] {
  const wanted = query.trim().toLowerCase();
  const fits = (name: string) => name.toLowerCase().includes(wanted);
  const holds = (path: string): boolean =>
    (children(path) ?? []).some(({ name, dir }) => fits(name) || (dir && holds(joinChild(path, name))));
  if (wanted === '' || folder.split('/').some(fits)) return entries;
  return entries.filter(({ name, dir }) => fits(name) || (dir && holds(joinChild(folder, name))));
}

/** What a list of changes marks: the files themselves, and every folder above them. */
export function changeTints(changes: readonly { path: string; status: string }[]) {
  return {
    files: new Map(changes.map(({ path, status }) => [path, status])),
    folders: new Set(changes.flatMap(({ path }) => ancestorsOf(path))),
  };
}
