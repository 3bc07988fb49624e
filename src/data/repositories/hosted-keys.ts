/**
 * Keys of what belongs to a repository on the hub. The last two belong to a pull request, and go stale with whatever
 * changes one.
 */
export const hostedKeys = {
  move: (repository: string) => ['repository-move', repository],
  blame: (repository: string, ref: string, path: string) => ['repository-blame', repository, ref, path],
  releases: (repository: string) => ['repository-releases', repository],
  pushes: (repository: string) => ['repository-pushes', repository],
  mergeCheck: (pull: string) => ['orvane-pulls', 'merge-check', pull],
  comments: (pull: string) => ['orvane-pulls', 'comments', pull],
} as const;
