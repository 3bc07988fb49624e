// Links whose target names a file on the computer where an agent works.

export interface FileHref {
  path: string;
  line?: number;
}

export interface FileLinkTarget {
  /** The session repository that holds the file; empty when the path starts from the session's work folder. */
  repo: string;
  path: string;
}

const ABSOLUTE_PATH = /^(?:\/[^/]|[A-Za-z]:[\\/])/;
/** "#L3", "#L3-L9", ":3" or ":3:14". */
const LINE_MARK = /(?:#L(\d+)(?:-L?\d+)?|:(\d+)(?::\d+)?)$/;

/** The file that a link names, or undefined for any other link. */
export function parseFileHref(target: string): FileHref | undefined {
  const file = target.trim().replace(/^file:\/\//i, '');
  if (!ABSOLUTE_PATH.test(file)) return undefined;
  const mark = LINE_MARK.exec(file);
  const path = decoded(mark ? file.slice(0, mark.index) : file);
  const line = Number(mark?.[1] ?? mark?.[2] ?? 0);
  return line > 0 ? { path, line } : { path };
}

function decoded(path: string): string {
  try {
    return decodeURI(path);
  } catch {
    return path;
  }
}

/** Where a file lies for a session, or undefined when it lies outside of it. */
export function fileTarget(
  path: string,
  workDir: string,
  repos: readonly { name: string; path: string }[],
): FileLinkTarget | undefined {
  // The longest path comes first, as one repository can lie inside another.
  const roots =
    repos.length === 0 ? [{ name: '', path: workDir }] : [...repos].sort((a, b) => b.path.length - a.path.length);
  for (const root of roots) {
    const inside = pathInside(root.path, path);
    if (inside !== undefined) return { repo: root.name, path: inside };
  }
  return undefined;
}

function pathInside(root: string, path: string): string | undefined {
  const folder = plainPath(root);
  const file = plainPath(path);
  if (folder === '' || !file.startsWith(`${folder}/`)) return undefined;
  const inside = file.slice(folder.length + 1);
  return inside.split('/').some((segment) => segment === '.' || segment === '..') ? undefined : inside;
}

function plainPath(path: string): string {
  let end = path.length;
  while (path[end - 1] === '/' || path[end - 1] === '\\') end--;
  return path.slice(0, end).replaceAll('\\', '/');
}
