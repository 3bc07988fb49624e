// For looking through a repository's files and branches.
import type { Repository } from './records';

export const joinPath = (dir: string, name: string) => (dir === '' ? name : `${dir}/${name}`);

/** The hub's copy is complete, and nothing has been pushed to the repository yet. */
export const isEmptyCopy = (repository: Pick<Repository, 'copy_state' | 'default_branch' | 'head_sha'>) =>
  repository.copy_state === 'ready' && (!repository.default_branch || !repository.head_sha);
