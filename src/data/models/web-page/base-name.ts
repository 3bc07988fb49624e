/** The last name of a path on a machine of any system, "/" and "C:\" included. */
export const baseName = (path: string) =>
  path
    .replace(/[/\\]+$/, '')
    .split(/[/\\]/)
    .at(-1) || path;
