// The repositories that a new session will work on, and the words for their branches.
import type { DeviceBranches } from '@/data/devices/start-branches';
import type { Repository } from '@/data/repositories/records';

/** The id that stands for every repository of the project. */
export const WHOLE_PROJECT = '';

export const CHECKOUT_HINT = 'To work on another branch here, switch it yourself, or use a new worktree.';

export interface RailRepo extends DeviceBranches {
  name: string;
  base?: string;
  default?: string;
}

export interface BranchPick {
  /** Where the new worktree starts; missing for the repository's own base. */
  from?: string;
  branch?: string;
  /** The session continues `branch`. */
  existing?: boolean;
}

/** The person's choices, by the id of the repository. */
export type BranchPicks = ReadonlyMap<string, BranchPick>;

type Repo = Pick<Repository, 'id' | 'name' | 'base_branch' | 'default_branch'>;

export const inScope = (repositories: readonly Repo[], scope: string) =>
  repositories.filter(({ id }) => scope === WHOLE_PROJECT || id === scope);

export const railRepos = (repositories: readonly Repo[], facts: readonly DeviceBranches[] = []): RailRepo[] =>
  repositories.map(({ id, name, base_branch, default_branch }) => {
    const known = facts.find(({ repository_id }) => repository_id === id);
    return {
      ...(known ?? { repository_id: id, found: false, local: [], remote: [] }),
      name,
      base: (base_branch ?? known?.base) || undefined,
      default: (known?.default ?? default_branch) || undefined,
    };
  });

export const baseOf = (repo: RailRepo, pick?: BranchPick) => pick?.from || repo.base || repo.default || '';

export const recordedBase = ({ base_branch, default_branch }: Repo) => base_branch || default_branch;

export function railBaseText(repos: readonly RailRepo[], picks: BranchPicks): string | undefined {
  const bases = [...new Set(repos.map((repo) => baseOf(repo, picks.get(repo.repository_id))))];
  if (bases.length === 0 || bases.includes('')) return undefined;
  return repos.length === 1 ? `From ${bases[0]}` : `${repos.length} repos · from ${bases.join(', ')}`;
}

export function worktreeBaseText(repositories: readonly Repo[], scope: string): string | undefined {
  const bases = [...new Set(inScope(repositories, scope).map(recordedBase))];
  if (bases.length === 0 || !bases.every(Boolean)) return undefined;
  return bases.length === 1 ? `from ${bases[0]}` : 'each from its base branch';
}

/** What is checked out in the folders themselves. */
export function checkoutText(repos: readonly RailRepo[]): string | undefined {
  const named = repos.filter(({ found, current }) => found && current && current !== 'HEAD');
  const branch = named[0]?.current;
  if (!branch) return undefined;
  if (repos.length === 1) return `on ${branch}`;
  const alike = named.length === repos.length && named.every(({ current }) => current === branch);
  return alike
    ? `${repos.length} repos on ${branch}`
    : named.map(({ name, current }) => `${name} on ${current}`).join(' · ');
}
