import type { RepositoryEntry } from '../records';
import type { RepositoryBranch } from './records';

export const branchesDefaultFirst = (branches: RepositoryBranch[], defaultName: string) => [
  ...branches.filter(({ name }) => name === defaultName),
  ...branches.filter(({ name }) => name !== defaultName),
];

export const directoriesFirst = (entries: RepositoryEntry[]) => [
  ...entries.filter(({ type }) => type === 'dir'),
  ...entries.filter(({ type }) => type !== 'dir'),
];

const partsOf = (path: string) => path.split('/').filter(Boolean);

/** The folders that lead to the path, each with its own. */
export function parentDirectories(path: string): { name: string; path: string }[] {
  const parts = partsOf(path);
  return parts.slice(0, -1).map((name, at) => ({ name, path: parts.slice(0, at + 1).join('/') }));
}

export const baseName = (path: string) => partsOf(path).at(-1) ?? '';

/** What a repository's address asks to see: one file or one folder, at a branch or commit. */
export interface RepositorySearch {
  ref?: string;
  file?: string;
  path?: string;
  blame?: true;
}

export function parseRepositorySearch({ ref, file, path, blame }: Record<string, unknown>): RepositorySearch {
  const isText = (value: unknown): value is string => typeof value === 'string' && value !== '';
  return {
    ...(isText(ref) && { ref }),
    ...(isText(file) ? { file } : isText(path) && { path }),
    ...(isText(file) && [true, 'true', '1'].includes(blame as string) && { blame: true }),
  };
}
