// The files and folders that "@" offers.
import type { SuggestionGroup, SuggestionItem } from './suggestion';
import { PER_GROUP, ranked, withRows } from './suggestion';

export function splitPath(path: string) {
  const slash = path.lastIndexOf('/');
  return { dir: path.slice(0, Math.max(slash, 0)), leaf: path.slice(slash + 1) };
}

/** `entries` are those of the query's folder. */
export function fileGroups(query: string, entries: readonly { name: string; dir: boolean }[] = []): SuggestionGroup[] {
  const { dir: folder, leaf } = splitPath(query);
  const wanted = leaf.toLowerCase();
  const found = ranked(entries, ({ name, dir }) => {
    const at = name.toLowerCase().indexOf(wanted);
    if (at < 0 || (name.startsWith('.') && !wanted.startsWith('.'))) return undefined;
    return (at === 0 ? 0 : 2) + (dir ? 0 : 1);
  });
  const items = found.slice(0, PER_GROUP).map(({ entry: { name, dir } }): SuggestionItem => {
    const path = folder ? `${folder}/${name}` : name;
    // A folder gets no space after it, so that the list goes on with what it holds.
    return dir
      ? { key: `folder:${path}`, icon: 'folder', label: `${path}/`, pill: 'Folder', insert: `@${path}/` }
      : { key: `file:${path}`, icon: 'file', label: path, pill: 'File', insert: `@${path} ` };
  });
  return withRows([{ label: '', items }]);
}
