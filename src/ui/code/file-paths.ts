// Paths of a tree of files: "/" between the names, and the root is the empty path.

export const joinChild = (parent: string, name: string): string => (parent === '' ? name : `${parent}/${name}`);

export const parentOf = (path: string): string => path.slice(0, Math.max(path.lastIndexOf('/'), 0));

export const baseNameOf = (path: string): string => path.slice(path.lastIndexOf('/') + 1);

/** The folders above a path, the outermost first. */
export function ancestorsOf(path: string): string[] {
  const names = path.split('/').filter(Boolean);
  return names.slice(0, -1).map((_, index) => names.slice(0, index + 1).join('/'));
}
