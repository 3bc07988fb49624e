// What git accepts as the name of a branch.

const LONGEST = 200;
const ADVICE = 'Not a branch name git accepts. Use letters, digits, - and /, for example orvane/fix-login.';

const REFUSED = [
  /^@$/,
  /[\s~^:?*[\\\u0000-\u001f\u007f]/,
  /\.\.|\/\/|@\{|\/\./,
  /^([/.-]|HEAD|refs\/)/,
  /([/.]|\.lock|_HEAD)$/,
];

/** An empty name has no problem: the device then makes one up. */
export function branchNameProblem(typed: string): string | null {
  const name = typed.trim();
  return name.length > LONGEST || REFUSED.some((rule) => rule.test(name)) ? ADVICE : null;
}

/**
 * Whether a branch of this name can be made. Branches are files, and on some devices "fix" and "Fix/login" cannot both
 * exist.
 */
export function canCreateBranch(typed: string, names: readonly string[]): boolean {
  const asFolder = (name: string) => `${name.toLowerCase()}/`;
  const wanted = asFolder(typed.trim());
  const clashes = (other: string) => wanted.startsWith(other) || other.startsWith(wanted);
  return typed.trim() !== '' && !branchNameProblem(typed) && !names.map(asFolder).some(clashes);
}
