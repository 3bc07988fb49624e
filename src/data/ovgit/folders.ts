// The folders of a repository. The top one has the empty path.
import type { RepositoryEntry } from '@/data/repositories/records';

const README = /^readme(\.(md|markdown|txt|rst))?$/i;

export const isMarkdown = (name: string) => /\.(md|markdown)$/i.test(name);

/** The name of the README to show: one in markdown if there is one. */
export function findReadme(entries: readonly RepositoryEntry[]): string | undefined {
  const names = entries.filter(({ name, type }) => type === 'file' && README.test(name)).map(({ name }) => name);
  return names.find(isMarkdown) ?? names[0];
}

/** The collator is made when it is first used, as that takes a phone milliseconds. */
let collator: Intl.Collator | undefined;

/** Folders first, then by name whatever its case and accents. */
export function sortedTree(entries: readonly RepositoryEntry[]): RepositoryEntry[] {
  const names = (collator ??= new Intl.Collator('en', { sensitivity: 'base' }));
  return [...entries].sort(
    (a, b) => Number(b.type === 'dir') - Number(a.type === 'dir') || names.compare(a.name, b.name),
  );
}

/** The way from the top to a folder. */
export function crumbsOf(path: string): { label: string; path: string }[] {
  const names = path === '' ? [] : path.split('/');
  return [{ label: 'Top', path: '' }, ...names.map((label, at) => ({ label, path: names.slice(0, at + 1).join('/') }))];
}
